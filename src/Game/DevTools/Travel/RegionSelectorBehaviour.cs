/*
 * Lists the regions as buttons, whatever the player's progress, and refills the list on each
 * screen change to mark the current one. The same event gives the enabled places of the region on
 * screen a LocationSwitcherBehaviour, which takes over their clicks: it raises Clicked, to which
 * the selector answers with a random train, and then steps through the models. Destroying the
 * selector hands the clicks back.
 */
namespace Hollowmere.DevTools;

/// <summary>
/// Opens any region, even if the player can't go there yet. In the region, each click on a place shows the next version of its models, and
/// sends a train past it.
/// </summary>
public sealed class RegionSelectorBehaviour : TestScene
{
    [Wire] ToggleBehaviour _buttonPrefab = null!;
    [Wire] UiRect _buttonsParent = null!;

    readonly List<LocalMapLocationBehaviour> _locations = [];

    protected override void Begin()
    {
        RegisterEvent<OnScreenChangedEvent>(OnScreenChanged);
        FillRegionList(0);
    }

    void OnScreenChanged(OnScreenChangedEvent e)
    {
        FillRegionList(e.RegionId);
        var region = Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.ActiveRegionHandler?.Behaviour;
        // ShowLooksOf disables a place, so this filter also keeps a later screen change from
        // adding a second switcher to it. With no region on screen the loop runs over an empty
        // list.
        foreach (var location in region?.Locations.Where(static one => one.Enabled) ?? []) ShowLooksOf(location);
    }

    /// <summary>Restores the usual effect of a click on a place, which is to open it.</summary>
    protected override void WhenDestroyed()
    {
        // The list still holds places of regions visited earlier, which may be destroyed by now.
        foreach (var location in _locations.Where(static one => one.Alive()))
        {
            location.Enabled = true;
            Destroy(location.Get<LocationSwitcherBehaviour>()!);
        }
    }

    void FillRegionList(int active)
    {
        // Without this, each refill would add its buttons to the old ones.
        Context.Pool.ReturnChildren(_buttonPrefab, _buttonsParent);
        foreach (var region in Context.Definitions.Get<RegionDefinition>()!.OrderBy(static region => region.Ordering))
        {
            Context.Pool.Retrieve(_buttonPrefab, _buttonsParent)!.Init(
                region.Id == active, region.NameLocaKey.Translate(), _ => GoTo(region));
        }
    }

    void GoTo(RegionDefinition region)
    {
        if (region.Id == Regions.Station) Context.ScreenNavigator.NavigateToStation();
        else Context.ScreenNavigator.NavigateToRegion(region);
    }

    void ShowLooksOf(LocalMapLocationBehaviour location)
    {
        _locations.Add(location);
        location.Enabled = false;
        location.Object.Add<LocationSwitcherBehaviour>().Clicked.Add(() => SendTrain(location));
    }

    void SendTrain(LocalMapLocationBehaviour location)
    {
        var manager = location.GetInParents<TrainManagerBehaviour>()!;
        var engines = Context.Definitions.Get<TrainDefinition>()!;
        var train = new TrainData(0, engines[Rng.Range(0, engines.Count)]);
        manager.Enqueue(new()
        {
            Data = new(train, default, Article.Empty), CustomAssignment = manager.FindAIAssignment(location.LocationId),
            Wagons = TrainWagonSelector.SelectWagonAssets(train, Article.Empty, Context),
        });
    }
}

/// <summary>Shows the next version of a place's models with each click.</summary>
public sealed class LocationSwitcherBehaviour : Behaviour, IPointerClick
{
    readonly List<MeshSwitcherBehaviour> _meshSwitchers = [];
    int _lastIndex = -1, _count;

    public Signal Clicked { get; } = new();

    public void OnPointerClick(PointerEvent e)
    {
        Clicked.Raise();
        // The remainder wraps the index round: with three versions, 2 is followed by (2 + 1) % 3 =
        // 0.
        if (_count > 0) Select(_lastIndex = (_lastIndex + 1) % _count);
    }

    protected override void WhenStarted()
    {
        GetAllInChildren(_meshSwitchers, inactive: true);
        // The switcher with the most meshes sets the length of the cycle. DefaultIfEmpty supplies
        // a 0 if there are no switchers, since Max would throw on an empty sequence; a click then
        // only raises Clicked.
        _count = _meshSwitchers.Select(static switcher => switcher.Meshes.Count).DefaultIfEmpty().Max();
        Select(0);
    }

    void Select(int index)
    {
        foreach (var switcher in _meshSwitchers) switcher.SelectMesh(index);
    }
}
