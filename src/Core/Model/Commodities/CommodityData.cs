namespace Hollowmere.Models.Commodities;

/// <summary>What the player holds of one commodity.</summary>
public sealed class CommodityData(CommodityDefinition definition, int acquiredCount, int assignedCount)
{
    public CommodityDefinition Definition { get; } = definition;
    public int DefinitionId => Definition.Id;

    /// <summary>How many units the player can still place in a slot.</summary>
    public int AcquiredCount { get; internal set; } = acquiredCount;

    /// <summary>How many units are placed in a slot.</summary>
    public int AssignedCount { get; internal set; } = assignedCount;

    public int Count => AcquiredCount + AssignedCount;
    public bool HasAny => AcquiredCount > 0 || AssignedCount > 0;
}
