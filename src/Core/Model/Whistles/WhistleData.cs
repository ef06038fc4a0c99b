namespace Hollowmere.Models.Whistles;

public sealed class WhistlesSessionData
{
    public List<WhistleSessionData>? Whistles { get; set; }
}

public sealed class WhistleSessionData
{
    public int Category { get; set; }
    public int Position { get; set; }
    public DateTime CollectableFrom { get; set; }
    public Reward Reward { get; set; }
    public bool IsForVideoReward { get; set; }
}

/// <summary>The place of a whistle, which holds one at most.</summary>
public readonly record struct WhistleId(int Category, int Position);

/// <summary>A small reward that waits somewhere in the world.</summary>
public sealed class WhistleData(WhistleSessionData data)
{
    const int DefaultCategory = 1;

    public int Category { get; } = data.Category == 0 ? DefaultCategory : data.Category;
    public int Position { get; } = data.Position;
    public DateTime CollectableFrom { get; } = data.CollectableFrom;
    public Reward Reward { get; } = data.Reward;
    public bool IsForVideoReward { get; } = data.IsForVideoReward;

    /// <summary>Distinguishes a whistle from the next one at the same place. Created anew at each start of the game.</summary>
    public string Id { get; } = Guid.NewGuid().ToString();

    public WhistleId Place => new(Category, Position);

    public bool IsCollectable(DateTime serverTime) => CollectableFrom < serverTime;

    internal WhistleSessionData Export() => new()
    {
        Category = Category,
        Position = Position,
        CollectableFrom = CollectableFrom,
        Reward = Reward,
        IsForVideoReward = IsForVideoReward,
    };
}
