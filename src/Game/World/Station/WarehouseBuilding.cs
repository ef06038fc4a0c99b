namespace Hollowmere.World;

/// <summary>Where the player's goods lie: the more there are, the more containers stand before it.</summary>
public sealed class WarehouseBuilding : RegionBuilding
{
    /// <summary>Goods for each container.</summary>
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

    /// <summary>While it can be made larger.</summary>
    void EvaluateMarker()
    {
        bool canUpgrade = Warehouse.GetNextLevelDefinition() is { } next && Warehouse.HasEnough(next.UpgradePrice)
            && Context.GetModel<ICityLoopModel>().Population >= next.RequiredPopulationLimit;
        if (canUpgrade) Context.Markers.Create<WarehouseMarker>(MarkerLocation, (Action)OnBuildingClick);
        else Context.Markers.Remove(MarkerLocation);
    }
}
