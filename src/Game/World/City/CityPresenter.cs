namespace Hollowmere.Presentation;

/// <summary>Leads to the city: to its shop, its building panel and its parcels.</summary>
public sealed class CityPresenter : ManagerBase<CityPresenterBehaviour>
{
    public BuildingPanelWorldHandler WorldHandler { get; private set; } = null!;

    /// <summary>The building panel; null unless it is open.</summary>
    public ICityBuildingPanel? Panel => StationInterface?.GetActiveCityBuildingPanel();

    StationUIScreenBehaviour? StationInterface =>
        Context.Screens.HasScreens ? Context.Screens.GetSpecificScreen<StationUIScreenBehaviour>() : null;

    public override void Init() => WorldHandler = new(Context);

    public void OpenWarehouse() => Context.Popups.Open(new WarehouseParameters(WarehouseTabs.Materials));

    /// <summary>Finds the first parcel that is visible and free.</summary>
    public bool TryGetEmptyParcel(out int parcelId)
    {
        parcelId = -1;
        return ActiveBehaviour.Alive() && ActiveBehaviour.TryGetEmptyParcel(out parcelId);
    }

    public bool IsEmpty(int parcelId) => ActiveBehaviour.Alive() && ActiveBehaviour.IsEmpty(parcelId);

    /// <summary>Opens the building shop. The player is taken to the station first, since the shop is shown beside the city.</summary>
    public void OpenBuildingShop(int category, int selectedParcelNumber) =>
        OpenBuildingShop(category, selectedParcelNumber, FindWayBack());

    void OpenBuildingShop(int category, int selectedParcelNumber, Action? onLeave)
    {
        Context.Popups.CloseAll(instant: false);
        Context.ScreenNavigator.NavigateToStationWithoutTransition();
        Context.Popups.Open(new BuildingShopParameters(category, selectedParcelNumber, onLeave));
    }

    /// <summary>
    /// Returns what to do when the player leaves the building shop; null for nothing. Players who came from the warehouse upgrade, because
    /// it needs more people, return to it, and from there to the present screen.
    /// </summary>
    Action? FindWayBack()
    {
        if (!Context.Popups.IsVisible(PopupIds.WarehouseUpgrade)) return null;
        var here = ScreenReturnHandler.Create(Context, UseTransition.No);
        return () => Context.Popups.Open(new WarehouseUpgradeParameters(), here);
    }

    /// <summary>Shows the building whose upgrade is available first or, if there is none, the shop.</summary>
    public void ShowNextUpgrade()
    {
        var next = Context.GetModel<ICityLoopModel>().GetPlacedBuildings().Where(static one => one.UpgradeTask != null)
            .OrderBy(one => !one.IsUpgradeTaskAvailable(Context.ServerTime))
            .ThenBy(one => !Context.GetModel<IWarehouseModel>().HasEnough(one.UpgradeTask!.RequiredArticles))
            .ThenBy(static one => one.UpgradeTask!.AvailableFrom).FirstOrDefault();
        var wayBack = FindWayBack();
        Context.ScreenNavigator.NavigateToStationWithoutTransition();
        if (next != null && ActiveBehaviour?.GetCityBuildingBehaviourByInstanceId(next.InstanceId) is { } house)
            TryOpenBuildingPanelForExistingBuilding(house.Transform, next.InstanceId);
        else OpenBuildingShop(BuildingShopCategory.Shop, -1, wayBack);
    }

    public SceneObject? FindShopObjectForTutorialById(int id) => Context.Popups.Get<BuildingShopPopup>()?.FindShopElementById(id);

    /// <summary>Called on a click on a parcel that the player can't build on yet.</summary>
    public void OfferParcel(CityLoopParcelDefinition parcel)
    {
        if (Panel is { ShouldBlockUi: true }) return;
        if (Context.Popups.Get<BuildingParcelPopup>() is { } offer)
        {
            offer.ShowParcel(parcel);
            return;
        }
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(new BuildingParcelParameters(parcel));
    }

    public bool IsBuildingShopVisible() => Context.Popups.IsVisible(PopupIds.BuildingShop);

    /// <summary>Opens the panel for a building. Returns false while the panel places or moves another one.</summary>
    public bool TryOpenBuildingPanelForExistingBuilding(Transform buildingTransform, int instanceId)
    {
        if (OpenPanel() is not { ShouldBlockUi: false } panel) return false;
        panel.InitForExistingBuilding(instanceId, buildingTransform);
        return true;
    }

    public void OpenBuildingPanelForBuyNewBuilding(int offerId, int parcel) => OpenPanel()?.InitForBuyNewBuilding(offerId, parcel);

    public void OpenBuildingPanelForMoveFromInventory(int instanceId, int parcel) =>
        OpenPanel()?.InitForMoveFromInventoryBuilding(instanceId, parcel);

    /// <summary>Called on a click on a free parcel of the player.</summary>
    public void OnParcelClicked(int parcel)
    {
        if (Panel is { ShouldBlockUi: true } panel) panel.OnParcelClicked(parcel);
        else if (Context.Popups.Get<BuildingShopPopup>() is { } shop) shop.ShowParcel(parcel);
        else if (IsUnlocked) OpenBuildingShop(BuildingShopCategory.Shop, parcel);
    }

    internal bool IsUnlocked => Context.HasFeature(Feature.CityLoop);

    ICityBuildingPanel? OpenPanel()
    {
        StationInterface?.SetCityPanelActive();
        return Panel;
    }
}

public sealed partial class PresentationContext
{
    public CityPresenter City => GetManager<CityPresenter>()!;
}
