namespace Hollowmere.Presentation;

/// <summary>Lists the regions that the player may see, and updates the badges for new regions and claimable progress.</summary>
public sealed class RegionPresenter : ManagerBase
{
    [Flags]
    public enum Filter
    {
        None = 0,

        /// <summary>Only regions whose level the player has reached.</summary>
        Unlocked = 1,
        StartedEvent = 2,
        StartedSeason = 4,
        IgnoreStation = 8,
        All = Unlocked | StartedEvent | StartedSeason | IgnoreStation,
    }

    const string SeenRegions = "seen_regions";
    const double UpdateDelay = 1;

    public override void Init()
    {
        ScheduleOnNextTick(EvaluateRegionNotification);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(EvaluateRegionNotification);
        UpdateOn<RegionEvents.OnRegionVisited>(EvaluateRegionNotification);
        UpdateOn<GuildEvents.OnGuildUpdated>(EvaluateRegionNotification);
        UpdateOn<OnScreenChangedEvent>(EvaluateRegionProgressionNotification);
    }

    /// <summary>Appends the regions in the order of their definitions.</summary>
    public void GetRegions(List<RegionDefinition> result, Filter filter, int maxLevel = int.MaxValue)
    {
        int level = filter.HasFlag(Filter.Unlocked) ? Math.Min(maxLevel, Context.GetModel<IPlayerModel>().Level) : maxLevel;
        var reached = Context.Definitions.Get<RegionDefinition>(region => region.LevelFrom <= level) ?? [];
        result.AddRange(reached.Where(region => IsListed(region, filter)));
    }

    /// <summary>Appends the regions from which the player can choose, including locked ones that they can ever reach.</summary>
    public void GetSelectableRegions(List<RegionDefinition> result) => GetRegions(
        result, Filter.StartedSeason | Filter.IgnoreStation,
        Context.Settings.LockedRegionVisitMode ? int.MaxValue : Context.GetModel<IPlayerModel>().MaxLevel);

    /// <summary>Marks the new regions as seen. This is stored, so it also applies after a restart.</summary>
    public void MarkRegionsAsSeen()
    {
        Context.Storage.Save(SeenRegions, UnvisitedRegions());
        Context.GameNotifications.MarkAsSeen(Notification.NewRegion);
    }

    /// <summary>Whether a region passes the filter. The regions of guilds belong to a season, and open with it.</summary>
    bool IsListed(RegionDefinition region, Filter filter) => region.ContentCategoryId switch
    {
        ContentCategory.Station => !filter.HasFlag(Filter.IgnoreStation),
        ContentCategory.Event =>
            IsOpen(Context.GetModel<IEventModel>()?.GetByRegionId(region.Id)?.Activity, filter.HasFlag(Filter.StartedEvent)),
        ContentCategory.Guild => Context.GetModel<IGuildModel>()?.Current != null && Context.GetModel<ISeasonModel>() is { IsActive: true } seasons
            && seasons.GetByRegionId(region.Id) is { } season && IsOpen(season.Activity, filter.HasFlag(Filter.StartedSeason))
            && (season.IsActivated() || !season.Activity.HasEnded(Context.ServerTime)),
        _ => true,
    };

    bool IsOpen(TimedActivity? activity, bool mustHaveStarted) =>
        activity is { } time && time.IsValid(Context.ServerTime) && (!mustHaveStarted || time.HasStarted(Context.ServerTime));

    void EvaluateRegionNotification()
    {
        var seen = Context.Storage.Load<List<int>>(SeenRegions, []);
        Context.GameNotifications[Notification.NewRegion] = UnvisitedRegions().Except(seen).Any() ? 1 : 0;
        using var other = ListPool<EventData>.Get(out var events);
        Context.GetModel<IEventModel>()?.GetEvents(events, data => !data.Activity.HasStarted(Context.ServerTime));
        if (events.Count > 0)
            ScheduleOnceAt(EvaluateRegionNotification, events.Min(static data => data.Activity.StartsAt).AddSeconds(UpdateDelay));
    }

    List<int> UnvisitedRegions()
    {
        using var loan = ListPool<RegionDefinition>.Get(out var regions);
        GetRegions(regions, Filter.All);
        return [.. regions.Select(static region => region.Id).Where(id => !Context.GetModel<IRegionModel>().IsVisited(id))];
    }

    void EvaluateRegionProgressionNotification() => Context.GameNotifications[Notification.ClaimableRegionProgression] =
        Context.ScreenNavigator.ActiveRegion is { } region
            ? Context.GetModel<IRegionModel>().GetClaimableMilestoneCount(region.Id, Context.ServerTime)
            : 0;
}
