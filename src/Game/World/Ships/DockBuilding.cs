namespace Hollowmere.World;

/// <summary>
/// The dock, to which ships bring orders once it is built. While no ship is there, a marker says when the next one comes.
/// </summary>
public sealed class DockBuilding : FeatureBuilding
{
    const double WatchPeriod = 1, GoodsPeriod = 300;

    [Wire] SeaportManagerBehaviour _seaport = null!;
    [Wire] Transform _arrivalMarkerLocation = null!;

    /// <summary>The goods on the quay. They disappear with each ship that takes them, and new ones appear after a while.</summary>
    [Wire] SceneObject _goods = null!;

    DateTime _nextGoodsAt;

    ContractData? Ship => Context.GetModel<IShipModel>().Current();

    protected override void OnClick()
    {
        if (!_seaport.OnDockClicked()) Context.Notifications.ShowTranslated("ship.none");
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RegisterEvent<ContractEvents.IContractEvent>(_ => ScheduleOnNextTick(Refresh));
        RegisterEvent<ContractEvents.OnContractAccepted>(OnContractAccepted);
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => ScheduleOnNextTick(Refresh));
        ScheduleOnNextTick(Refresh);
    }

    protected override void EveryFrame() => _goods.Active = _nextGoodsAt <= Context.ServerTime;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Context.Markers.Remove(_arrivalMarkerLocation);
    }

    protected override void OnRegionQuest()
    {
        base.OnRegionQuest();
        Refresh();
    }

    void OnContractAccepted(ContractEvents.OnContractAccepted e)
    {
        if (Context.Definitions.Find<ContractListDefinition>(e.ContractId.ListId)?.Category != ContractListCategory.ShipLoop) return;
        _nextGoodsAt = Context.ServerTime.AddSeconds(GoodsPeriod);
    }

    void Refresh()
    {
        _seaport.SetActive(IsUnlocked());
        Context.Markers.Remove(_arrivalMarkerLocation);
        Unschedule(WatchArrival);
        if (!IsUnlocked() || Ship is not { UsableFrom: { } arrival } ship || arrival <= Context.ServerTime) return;
        Context.Markers.Create<DockMarker>(_arrivalMarkerLocation)?.Init(ship, OnClick);
        Schedule(WatchArrival, WatchPeriod, WatchPeriod);
    }

    void WatchArrival()
    {
        if (Ship?.UsableFrom is not { } arrival || arrival <= Context.ServerTime) Refresh();
    }
}
