namespace Hollowmere.Models.Regions;

public static class RegionEvents
{
    /// <summary>Any change of a quest.</summary>
    public interface IRegionQuestEvent : IEvent
    {
        int QuestId { get; }
        int Milestone { get; }
        int Progress { get; }
    }

    public readonly record struct OnRegionQuestUpdated(int QuestId, int Milestone, int Progress) : IRegionQuestEvent;
    public readonly record struct OnRegionProgressionUpdated(int RegionId) : IEvent;

    /// <summary>A milestone was reached and its reward was granted.</summary>
    public readonly record struct OnRegionQuestClaimed(int QuestId, int Milestone, int Progress) : IRegionQuestEvent;

    public readonly record struct OnRegionVisited(int RegionId) : IEvent;
}
