namespace Hollowmere.Models.Regions;

public sealed class RegionsSessionData
{
    public List<RegionQuestSessionData>? Quests { get; set; }
    public List<int>? VisitedRegions { get; set; }
}

[MappedData]
public sealed class RegionQuestSessionData
{
    public int JobLocationId { get; set; }

    /// <summary>How many milestones are claimed.</summary>
    public int Milestone { get; set; }

    public int Progress { get; set; }
}
