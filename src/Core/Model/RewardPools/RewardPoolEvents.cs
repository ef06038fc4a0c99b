namespace Hollowmere.Models.RewardPools;

public static partial class RewardPoolEvents
{
    /// <summary>A reward holds pools, whose content the server will send.</summary>
    /// <param name="RewardPools">One item for each pool.</param>
    public readonly record struct OnPoolExpected(List<Item> RewardPools) : IEvent;
}
