namespace Hollowmere.World.OldStation;

/// <summary>The dock, to which ships bring orders. While no ship is there, a marker says when the next one comes.</summary>
public sealed class StationDockBehaviour : FeatureBuilding
{
    /// <summary>The goods on the quay. They disappear with each ship that takes them.</summary>
    [Wire] public SceneObject ContainerVisuals { get; private set; } = null!;

    /// <summary>Seconds until there are new goods.</summary>
    [Wire] public float ContainerRefreshTime { get; private set; } = 300;

    DateTime? _arrival;
    DateTime _nextGoodsAt;

    ContractData? Ship => Context.GetModel<IShipModel>().Current();

    protected override void OnBuildingClicked()
    {
        if (Ship is { } ship && !ship.IsAway()) Context.ScreenNavigator.NavigateToShip(ship, ContractListCategory.ShipLoop);
        else Context.Notifications.ShowTranslated("ship.none");
    }

    protected override void CreateMarker(Transform markerLocation)
    {
        _arrival = Ship?.UsableFrom;
        if (_arrival > Context.ServerTime) Context.Markers.Create<DockMarker>(markerLocation)?.Init(Ship!, OnBuildingClick);
        else _arrival = null;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<ContractEvents.IContractEvent>(_ => ScheduleOnNextTick(EvaluateMarker));
        RegisterEvent<ContractEvents.OnContractAccepted>(OnContractAccepted);
    }

    protected override void EveryFrame()
    {
        ContainerVisuals.Active = _nextGoodsAt <= Context.ServerTime;
        if (_arrival <= Context.ServerTime) EvaluateMarker();
    }

    void OnContractAccepted(ContractEvents.OnContractAccepted e)
    {
        if (Context.Definitions.Find<ContractListDefinition>(e.ContractId.ListId)?.Category != ContractListCategory.ShipLoop) return;
        _nextGoodsAt = Context.ServerTime.AddSeconds(ContainerRefreshTime);
    }
}
