namespace Hollowmere.Models.Events;

/// <summary>An event does not exist for a player whose level is too low for it.</summary>
public interface IEventModel : IReadOnlyModel
{
    EventData? Get(int id);

    /// <summary>Appends them in the order in which they came.</summary>
    void GetEvents(List<EventData> result, Predicate<EventData>? predicate = null);

    /// <summary>Its time of activation has come, and it has not expired.</summary>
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

    /// <summary>The rewards of a premium track count once it is unlocked.</summary>
    int GetUnclaimedMilestonesCount(int eventId);
}

public static class EventEvents
{
    public readonly record struct OnEventInitialized(int EventId) : IEvent;

    public readonly record struct OnEventActivated(int EventId) : IEvent;
}
