namespace Hollowmere.Ui;

/// <summary>What a tile may show besides the train itself.</summary>
[Flags]
public enum TrainItemOptions
{
    None = 0,
    ShowNewIndicator = 1,
    ShowUpgradeIndicator = 2,

    /// <summary>Which of several trains of one kind it is.</summary>
    ShowOrdering = 4,
    ShowLogisticsIndicator = 8,
    All = ShowNewIndicator | ShowUpgradeIndicator | ShowOrdering | ShowLogisticsIndicator,
}

/// <summary>An entry of a list of trains; they stand in the order in which they are given.</summary>
public interface ITrainListEntry;

/// <summary>A train, or a kind that the player lacks, as a tile.</summary>
public sealed record TrainItemParameters(CompositeTrainData TrainData, Action? OnClick, TrainItemOptions Options) : ITrainListEntry;

/// <summary>The heading of a group of such tiles.</summary>
public sealed record TrainListHeading(string LocaKey, int Count) : ITrainListEntry
{
    /// <summary>The icon of the event that the trains belong to.</summary>
    public string? SpriteId { get; init; }

    /// <summary>The button to where these trains work or come from.</summary>
    public (string LocaKey, Action Go)? Way { get; init; }
}
