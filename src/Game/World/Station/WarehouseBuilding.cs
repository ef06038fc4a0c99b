namespace Hollowmere.World;

/// <summary>The warehouse for the player's goods. The more there are, the more containers stand in front of it.</summary>
public sealed class WarehouseBuilding : RegionBuilding
{
    /// <summary>How many goods each container in front of the warehouse stands for.</summary>
    [Wire] int _warehouseCapacityPerVisual = 100;
    [Wire] MeshSwitcherBehaviour _containerSwitcher = null!;

    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();

    public void SetRepresentationTransforms() =>
        _containerSwitcher.SelectMesh(Math.Min(Warehouse.Occupancy, Warehouse.Capacity) / _warehouseCapacityPerVisual);

    protected override void OnBuildingClicked() => Context.City.OpenWarehouse();

    protected override void OnEnabled()
    {
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => Refresh());
        RegisterEvent<WarehouseEvents.OnWarehouseChanged>(_ => Refresh());
        RegisterEvent<CityModelEvents.OnPopulationChanged>(_ => EvaluateMarker());
        Refresh();
    }

    void Refresh()
    {
        SetRepresentationTransforms();
        EvaluateMarker();
    }

    /// <summary>Shows a marker while the warehouse can be upgraded.</summary>
    void EvaluateMarker()
    {
        if (WarehouseUpgradeNotification.ShouldShow(Context))
            Context.Markers.Create<WarehouseMarker>(MarkerLocation, (Action)OnBuildingClick);
        else Context.Markers.Remove(MarkerLocation);
    }
}
