namespace Hollowmere.Presentation;

public static class EventExtensions
{
    public static bool HasBuilding(this EventData data) => !string.IsNullOrEmpty(data.PresentationData.BuildingAssetName);

    public static bool HasMinigame(this EventData data) => data.Definition.RailBuilderId != 0 || data.Definition.TrainTrisId != 0;

    /// <summary>Returns the key of the text that is shown after the event has ended.</summary>
    public static string FinishedText(this EventData data) =>
        data.PresentationData.DescriptionTitleFinishedLoca is { Length: > 0 } key ? key : "GUI882";

    /// <summary>Whether the event is running, and will be for at least <see cref="EventPopups.MinAvailableDays"/> more days.</summary>
    public static bool IsWorthAnnouncing(this EventData data, DateTime time) =>
        data.Activity.IsRunning(time) && !data.Activity.HasEnded(time.AddDays(EventPopups.MinAvailableDays));

    /// <summary>Whether the event's market is open. One that has not arrived from the server yet counts as open.</summary>
    public static bool HasOpenMarket(this EventData data, PresentationContext context)
    {
        if (!data.Activity.HasStarted(context.ServerTime) || string.IsNullOrEmpty(data.MarketId)) return false;
        var market = context.GetModel<IMarketModel>().GetById(data.MarketId);
        return (market?.IsPurchasable(context.ServerTime) ?? PurchasableState.OK) == PurchasableState.OK;
    }

    /// <summary>
    /// Returns the article that the event's market takes, if the player has any and the market is open; otherwise 0.
    /// </summary>
    public static int FindMoneyToSpend(this EventData data, PresentationContext context)
    {
        var offer = data.HasOpenMarket(context) ? context.GetModel<IMarketModel>().GetById(data.MarketId)?.Offers.FirstOrDefault() : null;
        return offer != null && context.GetModel<IWarehouseModel>().GetAmount(offer.Prices[0].Id) > 0 ? offer.Prices[0].Id : 0;
    }

    /// <summary>
    /// Whether the player has joined a team, or has earned anything. It is not enough that the event is activated: most are by themselves.
    /// </summary>
    public static bool HasTakenPart(this EventData data, PresentationContext context) => data.IsActivated
        && (data.IsGlobal || context.GetModel<IMilestoneModel>().ByIds(data.Milestones).Any(static track => track?.Progress > 0)
            || data.CountFinishedJobs(context) + data.CountGamePrizes(context) > 0);

    /// <summary>Counts the event's finished jobs, including those whose reward comes with a train that is still en route.</summary>
    public static int CountFinishedJobs(this EventData data, PresentationContext context) => context.GetModel<IJobModel>().GetActiveJobs()
        .Count(job => job.JobLocation.EventId == data.Id && job.IsFinished());

    /// <summary>Counts the unclaimed prizes of the event's minigame: crates, or the prize at the end of a line.</summary>
    public static int CountGamePrizes(this EventData data, PresentationContext context) =>
        (data.Definition.TrainTrisId != 0 ? context.GameNotifications[Notification.WaitingCrates] : 0)
        + (data.Definition.RailBuilderId != 0 ? context.GameNotifications[Notification.LinePrize] : 0);

    /// <summary>Counts the unclaimed rewards of a contest: all of them, and those for the player's own contribution.</summary>
    public static (int All, int Shares) CountContestPrizes(this EventData data, PresentationContext context) => data.IsGlobal
        ? (context.GameNotifications[Notification.ClaimableCommunityReward],
            context.GameNotifications[Notification.ClaimableCommunityContributionReward])
        : default;

    /// <summary>Returns the competition whose ranking is a page of the event: the one between all players.</summary>
    public static CompetitionData? FindRanking(this EventData data, PresentationContext context) =>
        context.OpenCompetitions().Find(one => one.RelatedEventId == data.Id && one.Scope == CompetitionScope.Global);

    /// <summary>Counts the unclaimed prizes for the player's place in the event's ranking.</summary>
    public static int CountRankingPrizes(this EventData data, PresentationContext context) =>
        context.GameNotifications.Get(CompetitionNotification.Claimable(data.FindRanking(context)?.Id));

    /// <summary>
    /// Whether the player has reached, but not yet claimed, a reward with this item on an unlocked milestone track of the event.
    /// </summary>
    public static bool HasWaitingReward(this EventData data, ItemCategory category, int value, PresentationContext context)
    {
        var milestones = context.GetModel<IMilestoneModel>();
        return milestones.ByIds(data.Milestones).OfType<MilestoneData>().Where(track => !milestones.IsLocked(track, out _))
            .SelectMany(track => track.RewardDefinitions.Skip(track.ClaimedMilestoneLevel).Take(milestones.CountUnclaimed(track.Id)))
            .Any(row => row.Reward.HasItem(category, value));
    }

    /// <summary>Appends the event's currencies: its articles that take no room in the warehouse.</summary>
    public static void GetEventCurrencies(this EventData? data, List<int> articleIds, PresentationContext context)
    {
        if (data == null) return;
        var articles = context.Definitions.Get<ArticleDefinition>()!;
        articleIds.AddRange(articles.Where(row => row.EventId == data.Id && row.Category == ArticleCategory.Special).Select(row => row.Id));
    }
}

public static class EventPopups
{
    public const string Fortune = "fortune";
    public const int MinAvailableDays = 1;

    public static bool IsFortune(EventData? data) => data?.PresentationData.PopupOverride == Fortune;
}

public static class EventPresentationEvents
{
    /// <param name="LeaderboardId">The community.</param>
    /// <param name="Round">0 between rounds.</param>
    public readonly record struct OnActiveRoundChanged(int LeaderboardId, int Round) : IEvent;

    public readonly record struct OnCommunityTeamSelected(int Id, int CommunityId) : IEvent;

    public readonly record struct OnEventArticleUsed(Article Article) : IEvent;
}
