namespace Hollowmere.Presentation;

/// <summary>Helper methods for all kinds of activities: events, competitions, prestige contests and seasons.</summary>
public static class LiveActivities
{
    public static readonly string[] PrestigeCategories = [PrestigeCategory.AD_HOC, PrestigeCategory.LAST_LEVEL];

    public static PresentationDataDefinition Presentation(this ITimedActivity activity) => activity switch
    {
        EventData data => data.PresentationData,
        CompetitionData competition => competition.PresentationData,
        PrestigeData prestige => prestige.PresentationData,
        SeasonData season => season.Definition.Presentation,
        _ => throw new ArgumentException($"{activity.GetType().Name} has neither texts nor art.", nameof(activity)),
    };

    /// <summary>Returns the character who presents an activity; null if its definition names none that exists.</summary>
    public static ContractorDefinition? FindHost(this ITimedActivity activity, PresentationContext context)
    {
        int id = activity.Presentation().ContractorId;
        if (context.Definitions.Find<ContractorDefinition>(id) is { } host) return host;
        string owner = activity switch
        {
            EventData data => $"EventId={data.Id}",
            CompetitionData competition => $"CompetitionId={competition.Id}",
            PrestigeData prestige => $"PrestigeId={prestige.DefinitionId}",
            _ => activity.GetType().Name,
        };
        Log.Error($"Contractor id={id} not found. {owner}", "EventHub");
        return null;
    }

    /// <summary>Returns when the next of these activities is announced, starts, ends or expires.</summary>
    public static DateTime NextChange(this IEnumerable<ITimedActivity> activities, DateTime now) => activities
        .SelectMany(static one =>
            (DateTime[])[one.Activity.ActivatesAt, one.Activity.StartsAt, one.Activity.EndsAt, one.Activity.ExpiresAt])
        .Where(moment => moment > now).DefaultIfEmpty(DateTime.MaxValue).Min();

    /// <summary>
    /// Returns the events that are shown. One that ended before the player took part is left out, unless its market still has something for
    /// them.
    /// </summary>
    public static List<EventData> VisibleEvents(this PresentationContext context)
    {
        List<EventData> events = [];
        context.GetModel<IEventModel>().GetEvents(events, data => data.Activity.IsVisible(context.ServerTime)
            && (!data.Activity.HasEnded(context.ServerTime) || data.HasTakenPart(context)
                || (data.IsActivated && data.FindMoneyToSpend(context) != 0)));
        return events;
    }

    /// <summary>
    /// Returns the competitions between players that suit the player's level, and that they have joined or may still join.
    /// </summary>
    public static List<CompetitionData> OpenCompetitions(this PresentationContext context)
    {
        List<CompetitionData> competitions = [];
        context.GetModel<ICompetitionModel>().GetFilteredByGroup(competitions, one => one.Activity.IsValid(context.ServerTime)
            && one.HasValidEnroll(context.ServerTime) && one.IsRelevantCompetition(context.GameModel));
        return competitions;
    }

    /// <summary>
    /// Returns the current prestige contests, and makes the player take part in those that can be played. One that ended before the player
    /// took part is left out.
    /// </summary>
    public static IEnumerable<PrestigeData> ValidPrestiges(this PresentationContext context) =>
        PrestigeCategories.Select(context.GetModel<IPrestigeModel>().Get).OfType<PrestigeData>()
            .Where(one => one.HasJoined || !one.Activity.HasEnded(context.ServerTime));

    /// <summary>Returns the competition in which the player's work for an activity is ranked, or null.</summary>
    public static CompetitionData? Ranked(this ITimedActivity activity, PresentationContext context) =>
        activity is PrestigeData { PrestigeType: PrestigeCategory.LAST_LEVEL }
            ? context.GetModel<ICompetitionModel>().Find(ContentCategory.Prestige)
            : activity as CompetitionData;

    /// <summary>Returns the names of all badges that draw the player's attention to the activity.</summary>
    public static IEnumerable<string> Badges(this ITimedActivity activity, PresentationContext context) => activity switch
    {
        EventData data => data.Badges(context),
        CompetitionData competition => competition.Badges(),
        PrestigeData prestige => prestige.Badges(context),
        _ => SeasonBadges(context),
    };

    public static bool HasBadge(this ITimedActivity activity, PresentationContext context) =>
        context.GameNotifications.Get(activity.Badges(context), isCumulative: false) > 0;

    public static IEnumerable<string> Badges(this CompetitionData competition) =>
    [
        CompetitionNotification.New(competition.Id), CompetitionNotification.Claimable(competition.Id),
        CompetitionNotification.FinishedTasks(competition.Id), Track(new(0, competition.RelatedMilestoneId)),
    ];

    public static IEnumerable<string> Badges(this PrestigeData prestige, PresentationContext context) =>
    [
        Track(prestige.RewardPasses), Notification.PrestigeStarted + prestige.PrestigeType,
        CompetitionNotification.Claimable(prestige.Ranked(context)?.Id),
    ];

    /// <summary>
    /// Returns the event's reward tracks, as they share badges. On the Fortune Express, each day has a track of its own, which opens after
    /// the day before.
    /// </summary>
    public static IEnumerable<MilestonePasses> Tracks(this EventData data) =>
        EventPopups.IsFortune(data) ? data.Milestones.Select(static day => new MilestonePasses(day, FreeId: 0)) : [data.RewardPasses];

    public static IEnumerable<string> Badges(this EventData data, PresentationContext context)
    {
        foreach (var track in data.Tracks()) yield return Track(track);
        yield return ShopNotification.EncodeShopNotificationId(new ShopId(data.UniqueId, ContentCategory.Event, null));
        yield return ContractListPresenter.EncodeAcceptableContractsNotification(data.Definition.ContractListId);
        if (data.Definition.CalendarId != 0) yield return CalendarPresenter.EncodeNotification(data.Definition.CalendarId);
        if (data.IsGlobal) yield return Notification.ClaimableCommunityReward;
        if (data.Definition.TrainTrisId != 0) yield return Notification.WaitingCrates;
        if (data.Definition.RailBuilderId != 0) yield return Notification.LinePrize;
        if (!EventPopups.IsFortune(data)) yield break;
        foreach (int track in data.Milestones)
        {
            if (context.GetModel<ITaskListModel>().GetByMilestoneId(track) is not { } list) continue;
            yield return TaskListPresenter.EncodeTaskListNotification(list.Id);
            if (track == data.Milestones[^1]) yield return TaskListPresenter.EncodeTaskListRewardNotification(list.Id);
        }
    }

    static string Track(MilestonePasses passes) => MilestonePresenter.EncodeClaimableMilestoneNotification(passes.Id);

    static IEnumerable<string> SeasonBadges(PresentationContext context)
    {
        if (context.GetModel<ISeasonModel>().CurrentPhase is { } phase) yield return Track(phase.RewardPasses);
        foreach (string scope in (string[])[CompetitionScope.Global, CompetitionScope.Group])
            yield return CompetitionNotification.Claimable(context.GetModel<ICompetitionModel>().Find(ContentCategory.Guild, scope)?.Id);
    }
}
