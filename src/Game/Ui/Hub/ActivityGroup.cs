namespace Hollowmere.Ui;

/// <summary>The kinds of cards in the hub, each with a template of its own.</summary>
public static class CardConstants
{
    public const string Event = "Event";
    public const string Minigame = "Minigame";
    public const string ChallengeMilestone = "ChallengeMilestone";
    public const string ChallengeLeaderboard = "ChallengeLeaderboard";
    public const string CompetitionSmall = "CompetitionSmall";
    public const string CompetitionLarge = "CompetitionLarge";
    public const string Prestige = "Prestige";

    /// <summary>A challenge with a track that belongs to no event.</summary>
    public const string ChallengeLarge = "ChallengeLarge";

    /// <summary>A prestige contest without a ranking.</summary>
    public const string PrestigeTrack = "PrestigeTrack";
}

/// <summary>One activity in the hub, and beside an event the smaller cards of its challenge, its competitions and its minigames.</summary>
public sealed class ActivityGroup : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] PrefabProvider<ActivityCard> _cardPrefabs = new();

    public void InitEventGroup(EventData data)
    {
        Clear();
        Add(CardConstants.Event, data);
        AddRelatedChallenges(data);
        AddRelatedCompetitions(data);
        AddRelatedMinigames(data);
    }

    public void InitCompetitionGroup(CompetitionData competition)
    {
        Clear();
        Add(
            !competition.IsRelevantChallenge(Context.GameModel) ? CardConstants.CompetitionLarge
            : competition.RelatedMilestoneId != 0 ? CardConstants.ChallengeLarge
            : CardConstants.ChallengeLeaderboard,
            competition);
    }

    public void InitPrestigeGroup(PrestigeData prestige)
    {
        Clear();
        Add(prestige.Ranked(Context) != null ? CardConstants.Prestige : CardConstants.PrestigeTrack, prestige);
    }

    public void Clear() => _cardPrefabs.ReturnChildren(Transform, Context);

    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => Clear();

    void Add(string kind, ITimedActivity activity) => Context.Pool.Retrieve(_cardPrefabs.GetPrefab(kind), Transform)!.Init(activity);

    IEnumerable<CompetitionData> Related(EventData data, bool areChallenges) => Context.OpenCompetitions()
        .Where(one => one.RelatedEventId == data.Id && one.IsRelevantChallenge(Context.GameModel) == areChallenges);

    /// <summary>
    /// Adds one card for all challenges of an event: that of the current one, or else of one whose result waits, or else of the next.
    /// </summary>
    void AddRelatedChallenges(EventData data)
    {
        var now = Context.ServerTime;
        int Rank(CompetitionData one) =>
            one.Activity.IsPlayable(now) ? 0 : !one.Activity.HasEnded(now) ? 2 : one.HasBadge(Context) ? 1 : 3;
        if (Related(data, areChallenges: true).MinBy(one => (Rank(one), one.Activity.StartsAt)) is { } challenge)
            Add(challenge.RelatedMilestoneId != 0 ? CardConstants.ChallengeMilestone : CardConstants.ChallengeLeaderboard, challenge);
    }

    void AddRelatedCompetitions(EventData data)
    {
        foreach (var competition in Related(data, areChallenges: false)) Add(CardConstants.CompetitionSmall, competition);
    }

    /// <summary>Adds the minigames of an event. One that belongs to several events stands beside the first.</summary>
    void AddRelatedMinigames(EventData data)
    {
        var events = Context.VisibleEvents();
        foreach (var minigame in events.Where(one => data == events.Find(main => one.Definition.RelevantEventIds.Contains(main.Id))))
        {
            Add(CardConstants.Minigame, minigame);
            AddRelatedChallenges(minigame);
            AddRelatedCompetitions(minigame);
        }
    }
}
