namespace Hollowmere.Models.Events;

/// <summary>The timed events. An event does not exist for a player whose level is too low for it.</summary>
public interface IEventModel : IReadOnlyModel
{
    EventData? Get(int id);

    /// <summary>Adds the events that match the predicate, or all, to the list, in the order in which they were added.</summary>
    void GetEvents(List<EventData> result, Predicate<EventData>? predicate = null);

    /// <summary>Whether the event can be activated by now and has not expired.</summary>
    bool IsValid(int eventId);

    /// <summary>Whether the event is a contest between teams of which the player has joined none.</summary>
    bool JoinRequired(int eventId);

    EventData? GetByContractListId(int id);
    EventData? GetByTreasureHuntId(int id);
    EventData? GetByMilestoneId(int id);
    EventData? GetByCommunityId(int id);
    EventData? GetByCalendarId(int id);
    EventData? GetByVoucherId(int id);
    EventData? GetByFactoryId(int id);
    EventData? GetByMarketId(string? marketId);
    EventData? GetByRegionId(int id);
    bool HasClaimableMilestone(EventData data);
    CommunityContestRoundData? GetCommunityRound(int communityId, int round);
    EventData? GetByRailBuilderId(int id);

    /// <summary>Counts the rewards of a premium track only if it is unlocked.</summary>
    int GetUnclaimedMilestonesCount(int eventId);
}

public static class EventEvents
{
    public readonly record struct OnEventInitialized(int EventId) : IEvent;

    public readonly record struct OnEventActivated(int EventId) : IEvent;
}
