namespace Hollowmere.Models.Hunt;

public sealed class TreasureHuntsSessionData
{
    public List<TreasureHuntSessionData> TreasureHunts { get; set; } = [];
}

public sealed class TreasureHuntSessionData
{
    public int DefinitionId { get; set; }
    public List<int>? AssignedCommodities { get; set; }

    /// <summary>One entry for each unit that was delivered on this run.</summary>
    public List<int>? ConsumedCommodities { get; set; }

    public List<int>? AvailableSlots { get; set; }
    public List<int>? VisitedSpots { get; set; }
    public string? MapId { get; set; }
    public int CurrentSpotId { get; set; }
}

public static class TreasureHuntFactory
{
    /// <summary>A hunt that has not left yet and owns its free slots.</summary>
    public static TreasureHuntSessionData CreateFromDefinition(TreasureHuntDefinition definition) => new()
    {
        DefinitionId = definition.Id,
        AvailableSlots = [.. definition.Slots.Where(slot => slot.Price.Id == Articles.Free).Select(slot => slot.Slot)],
    };
}
