namespace Hollowmere.Ui;

/// <summary>
/// Leads through the buildings that can grow: the lowest of those that are ready first, then the others as they get ready.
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
