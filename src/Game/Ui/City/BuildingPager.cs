namespace Hollowmere.Ui;

/// <summary>
/// Switches between the buildings that can be upgraded: first those that are ready, by their levels, then the others in the order in which
/// they will be ready.
/// </summary>
public sealed class BuildingPager : Pager<CityLoopBuildingData>
{
    BuildingPopup _popup = null!;

    public void Init(BuildingPopup popup, CityLoopBuildingData building)
    {
        _popup = popup;
        var now = Context.ServerTime;
        var growing = Context.GetModel<ICityLoopModel>().GetPlacedBuildings().Where(static one => one.UpgradeTask != null);
        Init(growing.OrderBy(one => (one.IsUpgradeTaskAvailable(now) ? now : one.UpgradeTask!.AvailableFrom, one.Level)), building);
    }

    protected override void Select(int index)
    {
        base.Select(index);
        if (Selection != null) _popup.Show(Selection);
    }
}
