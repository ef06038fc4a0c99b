namespace Hollowmere.Models;

/// <summary>A reward on the wire.</summary>
public struct SerializedReward
{
    public List<Item>? Items { get; set; }

    public static implicit operator Reward(SerializedReward reward) =>
        reward.Items is null ? Reward.Empty : new Reward((IEnumerable<Item>)reward.Items);
}
