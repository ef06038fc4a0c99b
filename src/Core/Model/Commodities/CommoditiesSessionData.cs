namespace Hollowmere.Models.Commodities;

public sealed class CommoditiesSessionData
{
    public List<CommoditySessionData> Commodities { get; set; } = [];
}

public sealed class CommoditySessionData
{
    public int DefinitionId { get; set; }
    public int AcquiredCount { get; set; }
    public int AssignedCount { get; set; }
}
