namespace Hollowmere.Ui;

/// <summary>All regions along the line: those that the player can travel to, then those that wait for his level.</summary>
public sealed class RegionSelectPopup : MerrowPopup<RegionSelectParameters>
{
    readonly List<RegionGroup> _groups = [];

    /// <summary>Of the events as they are shown.</summary>
    List<(int Event, TimedActivityStatus Status)> _phases = [];

    [Wire] RegionGroup _regionGroupPrefab = null!;
    [Wire] UiRect _dynamicParent = null!;
    [Wire] ScrollView _scrollView = null!;

    protected override void Init()
    {
        ShowRegions();
        ScrollToCurrentRegion(Context.GetModel<IPlayerModel>().Region);
        ScheduleEachSecond(FollowEvents);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.GameNotifications.MarkAsSeen(Notification.NewRegion);
    }

    /// <summary>The region of an event opens, closes and goes with it.</summary>
    void FollowEvents()
    {
        if (!PhasesOfEvents().SequenceEqual(_phases)) ShowRegions();
    }

    void ShowRegions()
    {
        _phases = PhasesOfEvents();
        var player = Context.GetModel<IPlayerModel>();
        using var loan = ListPool<RegionDefinition>.Get(out var regions);
        Context.GetManager<RegionPresenter>()!.GetSelectableRegions(regions);
        regions.Sort(new RegionComparer(player.Level));
        Context.Pool.ReturnChildren(_regionGroupPrefab, _dynamicParent);
        _groups.Clear();
        var reached = regions.FindAll(region => player.Level >= region.LevelFrom);
        AddGroup(reached, before: 0);
        AddGroup([.. regions.Except(reached)], reached.Count);
    }

    static List<(int Event, TimedActivityStatus Status)> PhasesOfEvents()
    {
        using var loan = ListPool<EventData>.Get(out var events);
        Context.GetModel<IEventModel>().GetEvents(events, static data => data.Definition.RegionId != 0);
        return events.ConvertAll(data => (data.Id, data.GetStatus(Context.ServerTime)));
    }

    void AddGroup(List<RegionDefinition> regions, int before)
    {
        if (regions.Count == 0) return;
        _groups.Add(Context.Pool.Retrieve(_regionGroupPrefab, _dynamicParent)!);
        _groups[^1].Init(regions, before);
    }

    /// <summary>Into the middle, as far as the line's ends allow.</summary>
    void ScrollToCurrentRegion(RegionDefinition? region)
    {
        if (_groups.Select(group => group.CardOf(region)).FirstOrDefault(static card => card != null) is not { } current) return;
        Layout.Rebuild(Object.Rect!);
        float middle = _dynamicParent.ToLocal(current.Transform.Position).X - _dynamicParent.Rect.Min.X;
        float width = _scrollView.Viewport.Size.X;
        float scrolled = Math.Clamp(middle - width / 2, 0, Math.Max(0, _dynamicParent.Size.X - width));
        _dynamicParent.AnchoredPosition = _dynamicParent.AnchoredPosition with { X = -scrolled };
    }
}
