using Hollowmere.Models.Warehouse;
using Hollowmere.Ui;

namespace Hollowmere.World;

/// <summary>Where the player's goods lie: the fuller it is, the more crates stand in its yard.</summary>
public sealed class WarehouseBuilding : RegionBuilding
{
    [Wire] MeshSwitcherBehaviour _containerSwitcher = null!;
    [Wire] int _warehouseCapacityPerVisual = 100;
    [Wire] Transform _markerLocation = null!;

    protected override void OnClick() => Context.City.OpenWarehouse();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<GameNotifications.OnNotificationChanged>(OnNotificationChanged);
        OnRegionQuest();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        UnregisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        UnregisterEvent<GameNotifications.OnNotificationChanged>(OnNotificationChanged);
        Context.Markers.Remove(_markerLocation);
    }

    protected override void OnRegionQuest()
    {
        SetRepresentationTransforms();
        EvaluateMarker();
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e) => SetRepresentationTransforms();

    void OnNotificationChanged(GameNotifications.OnNotificationChanged e)
    {
        if (e.Identifier == Notification.WarehouseUpgrade) EvaluateMarker();
    }

    void SetRepresentationTransforms()
    {
        var warehouse = Context.GetModel<IWarehouseModel>();
        _containerSwitcher.SelectMesh(IsUnlocked() ? Math.Min(warehouse.Occupancy, warehouse.Capacity) / _warehouseCapacityPerVisual : 0);
    }

    void EvaluateMarker()
    {
        if (IsUnlocked() && Context.GameNotifications[Notification.WarehouseUpgrade] > 0) Context.Markers.Create<WarehouseMarker>(_markerLocation, (Action)OnBuildingClick);
        else Context.Markers.Remove(_markerLocation);
    }
}
