namespace Hollowmere.Ui;

/// <summary>The rows of one page of the building shop.</summary>
public sealed class BuildingShopCategoryBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<BuildingOfferView> _rows = [];

    [Wire] UiRect _noOffers = null!, _noBuildings = null!;
    [Wire] BuildingOfferView _rowPrefab = null!;

    [Wire]
    public UiRect ElementsParent { get; private set; } = null!;

    [Wire]
    public ScrollView Scroll { get; private set; } = null!;

    ICityLoopModel City => Context.GetModel<ICityLoopModel>();

    public BuildingOfferView? Find(int index) => _rows.ElementAtOrDefault(index);

    public void ShowOffers(int region, Func<CityLoopShopOfferData, bool> findParcel, Action<CityLoopShopOfferData> onBuy)
    {
        Clear();
        foreach (var offer in City.GetBuildingsShopOffersForRegion(region).OrderBy(static offer => offer.UnlockLevel))
            AddRow().Init(offer, findParcel, onBuy);
        _noOffers.SetActive(_rows.Count == 0);
        Context.PlayerPrefs.SetBool(PlayerPrefsManager.HasVisitedCityBuildingsShop, true);
    }

    public void ShowInventory(Action<CityLoopBuildingData> onPlace)
    {
        Clear();
        foreach (var building in City.GetBuildingsInInventory().OrderByDescending(static one => one.Level))
            AddRow().Init(building, onPlace);
        _noBuildings.SetActive(_rows.Count == 0);
        Context.GameNotifications.MarkAsSeen(Notification.NewInventoryBuildings);
    }

    void Clear()
    {
        _rows.Clear();
        Context.Pool.ReturnChildren(_rowPrefab, ElementsParent);
        _noOffers.SetActive(false);
        _noBuildings.SetActive(false);
        Scroll.NormalizedPosition = new(0, 1);
    }

    BuildingOfferView AddRow()
    {
        _rows.Add(Context.Pool.Retrieve(_rowPrefab, ElementsParent)!);
        return _rows[^1];
    }
}
