namespace Hollowmere.Presentation;

/// <summary>Follows the community contest that is running: the player's team, the round, and the prizes that can be claimed.</summary>
public sealed class CommunityPresenter : ManagerBase
{
    /// <summary>How long after the player has joined a team the server is asked for news of the contest, in seconds.</summary>
    const double HeartbeatDelay = 2;

    static readonly Predicate<EventData> IsContest = static data => data.IsGlobal;

    readonly List<EventData> _events = [];

    /// <summary>The contest that is running, or 0.</summary>
    public int CommunityId { get; private set; }

    /// <summary>The first round that has not ended, or 0.</summary>
    public int Round { get; private set; }

    public int TeamId => Membership?.TeamId ?? 0;
    public CommunityTeamDefinition? TeamDefinition => Membership?.TeamDefinition;

    CommunityData? Membership => Context.GetModel<ICommunityModel>().FindCommunity(CommunityId);

    public override void Init()
    {
        RegisterEvent<CommunityEvents.OnRoundProgressUpdated>(e => Fetch(e.CommunityId, e.Round));
        RegisterEvent<CommunityEvents.OnTeamSelected>(_ => ScheduleOnce(Context.ForceHeartbeat, HeartbeatDelay));
        UpdateOn<GiftEvents.OnGiftAdded>(CountPrizes);
        UpdateOn<GiftEvents.OnGiftClaimed>(CountPrizes);
        ScheduleOnNextTick(CountPrizes);
        Schedule(InitActive, 0, 1);
    }

    /// <summary>Updates the contest and the round. It runs every second, since the server's clock may jump.</summary>
    void InitActive()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events, IsContest);
        var (community, round) = (0, 0);
        foreach (var data in _events)
            if (data.Activity.IsRunning(Context.ServerTime))
                (community, round) = (data.Definition.CommunityId, data.OpenRound(Context.ServerTime));
        if ((community, round) == (CommunityId, Round)) return;
        if (Round > 0 && community == CommunityId) OnRoundEnded();
        (CommunityId, Round) = (community, round);
        TriggerEventAsync(new EventPresentationEvents.OnActiveRoundChanged(community, round));
    }

    /// <summary>Fetches the final ranking, and contacts the server: it pays the prizes when it next hears from the game.</summary>
    void OnRoundEnded()
    {
        Fetch(CommunityId, Round);
        Context.ForceHeartbeat();
    }

    void Fetch(int community, int round) =>
        Context.ProcessCommand(new RequestLeaderboardUpdateInput(new(LeaderboardCategory.Contest, community, round), Force: true));

    void CountPrizes()
    {
        List<GiftData> gifts = [];
        Context.GetModel<IGiftModel>()
            .GetGifts(gifts, static gift => gift.Definition.ClaimCategory == GiftClaimCategory.Community, includeUnavailable: false);
        int shares = gifts.Count(static gift => gift.Metadata is CommunityContributionGiftMetadata);
        Context.GameNotifications.Set(Notification.ClaimableCommunityReward, gifts.Count);
        Context.GameNotifications.Set(Notification.ClaimableCommunityRoundReward, gifts.Count - shares);
        Context.GameNotifications.Set(Notification.ClaimableCommunityContributionReward, shares);
    }
}

public static class CommunityExtensions
{
    /// <summary>The round that stands in the id of a ranking over the whole contest.</summary>
    public const int DefaultRound = 1;

    /// <summary>Returns the first round that has not ended; 0 when all have ended.</summary>
    public static int OpenRound(this EventData data, DateTime now)
    {
        for (int number = 1; data.GetCommunityRound(number) is { } round; number++)
            if (!round.HasEnded(now)) return number;
        return 0;
    }

    /// <summary>Returns the ranking of the teams in the current round, or in the last one.</summary>
    public static BoardId GetContestBoard(this EventData data, DateTime now) => new(
        LeaderboardCategory.Contest, data.Definition.CommunityId,
        data.OpenRound(now) is > 0 and var round ? round : data.CommunityRounds!.Count);

    /// <summary>Returns the first round whose reward waits for the player; null if there is none.</summary>
    public static int? FindWaitingRound(this EventData data, PresentationContext context)
    {
        List<GiftData> waiting = [];
        context.GetModel<IGiftModel>().GetGifts(waiting,
            gift => (gift.Metadata as CommunityRoundsGiftMetadata)?.CommunityId == data.Definition.CommunityId, includeUnavailable: false);
        return (waiting.FirstOrDefault()?.Metadata as CommunityRoundsGiftMetadata)?.Round;
    }

    public static ITimedActivity AsActivity(this CommunityContestRoundData round) =>
        new TimedActivityData(new(DateTime.MinValue, DateTime.MinValue, round.StartsAt, round.EndsAt, DateTime.MaxValue));
}
