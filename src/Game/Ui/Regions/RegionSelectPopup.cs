namespace Hollowmere.Ui;

[PopupData(PopupIds.RegionSelect)]
public sealed record RegionSelectParameters
{
    /// <summary>The region to scroll to; 0 for the player's current one.</summary>
    public int RegionId { get; init; }

    /// <summary>The place in that region for which the player has come. It opens once they have unlocked the region.</summary>
    public int? LocationId { get; init; }
}

/// <summary>Shows all regions along the line: those that the player can travel to, then those that require a higher level.</summary>
public sealed class RegionSelectPopup : MerrowPopup<RegionSelectParameters>, IPoolSpawnable
{
    const int CardsBefore = 1;

    readonly List<RegionGroup> _groups = [];
    List<RegionDefinition> _regions = [];

    [Wire] RegionGroup _regionGroupPrefab = null!;
    [Wire] UiRect _dynamicParent = null!;
    [Wire] ScrollView _scrollView = null!;
    [Wire] SnapToScroll _snap = null!;

    List<RegionCard> Cards => [.. _groups.SelectMany(static group => group.Cards)];

    public int? FindPlace(int regionId) => regionId == Parameters.RegionId ? Parameters.LocationId : null;
    public void OnSpawned() => _regionGroupPrefab.FillPool(Context.Pool);

    protected override void Init()
    {
        ShowRegions();
        if (Parameters.RegionId != 0) ScrollTo(Parameters.RegionId);
        else ScrollToReward(Context.GetModel<IPlayerModel>().Region?.Id);
        ScheduleEachSecond(FollowActivities);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.GetManager<RegionPresenter>()!.MarkRegionsAsSeen();
    }

    /// <summary>Shows the regions anew when the region of an event or a season appears or disappears.</summary>
    void FollowActivities()
    {
        if (!GetRegions().Select(static region => region.Id).SequenceEqual(_regions.Select(static region => region.Id))) ShowRegions();
    }

    void ShowRegions()
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        Context.Pool.ReturnChildren(_regionGroupPrefab, _dynamicParent);
        _groups.Clear();
        _regions = GetRegions();
        var reached = _regions.FindAll(region => level >= region.LevelFrom);
        AddGroup(reached, before: 0);
        AddGroup([.. _regions.Except(reached)], reached.Count);
        _snap.Units = Cards.ConvertAll(static card => card.Object.Rect!);
    }

    static List<RegionDefinition> GetRegions()
    {
        var regions = new List<RegionDefinition>();
        Context.GetManager<RegionPresenter>()!.GetSelectableRegions(regions);
        regions.Sort(new RegionComparer(Context.GetModel<IPlayerModel>().Level));
        return regions;
    }

    void AddGroup(List<RegionDefinition> regions, int before)
    {
        if (regions.Count == 0) return;
        _groups.Add(Context.Pool.Retrieve(_regionGroupPrefab, _dynamicParent)!);
        _groups[^1].Init(regions, before);
    }

    /// <summary>Scrolls to the player's region or, if rewards wait only out of sight of it, to the nearest of these.</summary>
    void ScrollToReward(int? regionId)
    {
        ScrollTo(regionId);
        var cards = Cards;
        int current = cards.FindIndex(card => card.Definition.Id == regionId);
        var waiting = cards.FindAll(static card => card.HasReward);
        if (waiting.Count > 0 && !waiting.Exists(card => _scrollView.Shows(card.Object.Rect!)))
            ScrollTo(waiting.MinBy(card => Math.Abs(cards.IndexOf(card) - current))!.Definition.Id);
    }

    /// <summary>
    /// Scrolls to a region so that those before and after it are visible too, and no card is cut off at the start unless the region is among
    /// the last.
    /// </summary>
    void ScrollTo(int? regionId)
    {
        int current = Cards.FindIndex(card => card.Definition.Id == regionId);
        if (current < 0) return;
        Layout.Rebuild(Object.Rect!);
        _scrollView.BeginWith(_snap.Units!, Math.Max(0, current - CardsBefore));
        _scrollView.Reveal(Cards[current].Object.Rect!);
    }
}
