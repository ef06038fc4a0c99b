namespace Hollowmere.World;

/// <summary>Where the player's goods lie: the more there are, the more containers stand before it.</summary>
public sealed class WarehouseBuilding : RegionBuilding
{
    [Wire] MeshSwitcherBehaviour _containerSwitcher = null!;

    /// <summary>How many goods one more stack stands for.</summary>
    [Wire] int _warehouseCapacityPerVisual = 100;

    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();

    public void SetRepresentationTransforms() =>
        _containerSwitcher.SelectMesh(Math.Min(Warehouse.Occupancy, Warehouse.Capacity) / _warehouseCapacityPerVisual);

    protected override void OnBuildingClicked() => Context.City.OpenWarehouse();

    protected override void OnEnabled()
    {
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<WarehouseEvents.OnWarehouseChanged>(OnWarehouseChanged);
        RegisterEvent<CityModelEvents.OnPopulationChanged>(OnPopulationChanged);
        Refresh();
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => Refresh();
    void OnWarehouseChanged(WarehouseEvents.OnWarehouseChanged e) => Refresh();
    void OnPopulationChanged(CityModelEvents.OnPopulationChanged e) => EvaluateMarker();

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
