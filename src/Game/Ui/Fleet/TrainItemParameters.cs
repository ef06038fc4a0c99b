namespace Hollowmere.Ui;

/// <summary>What a tile may show besides the train itself.</summary>
[Flags]
public enum TrainItemOptions
{
    None = 0,
    ShowNewIndicator = 1,
    ShowUpgradeIndicator = 2,

    /// <summary>The train's number, if the player has several trains of its kind.</summary>
    ShowOrdering = 4,
    ShowLogisticsIndicator = 8,
    All = ShowNewIndicator | ShowUpgradeIndicator | ShowOrdering | ShowLogisticsIndicator,
}

/// <summary>A train, or a kind that the player lacks, as a tile. Lists compare and order tiles by their trains alone.</summary>
public readonly record struct TrainItemParameters(CompositeTrainData TrainData, Action? OnClick, TrainItemOptions Options)
    : IComparable<TrainItemParameters>
{
    public bool Equals(TrainItemParameters other) => TrainData == other.TrainData;
    public override int GetHashCode() => TrainData.GetHashCode();
    public int CompareTo(TrainItemParameters other) => TrainData.CompareTo(other.TrainData);
}
