namespace Hollowmere.Models.Regions;

public static class RegionEvents
{
    public readonly record struct OnRegionQuestUpdated(int QuestId, int Milestone, int Progress) : IEvent;
    public readonly record struct OnRegionProgressionUpdated(int RegionId) : IEvent;

    /// <summary>A milestone was reached and has paid.</summary>
    public readonly record struct OnRegionQuestClaimed(int QuestId, int Milestone, int Progress) : IEvent;

    public readonly record struct OnRegionVisited(int RegionId) : IEvent;
}
