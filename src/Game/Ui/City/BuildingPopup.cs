namespace Hollowmere.Ui;

[PopupData(PopupIds.Building)]
public readonly record struct BuildingParameters;

/// <summary>
/// The panel below a building of the city, in which the building is viewed, upgraded, moved, or placed for the first time.
/// </summary>
public sealed class BuildingPopup : MerrowPopup<BuildingParameters>, ICityBuildingPanel
{
    [Wire] StateMachineComponent _looks = null!;
    [Wire] BuildingInfoModule _info = null!;
    [Wire] BuildingManipulationModule _manipulation = null!;
    [Wire] BuildingUpgradeModule _upgradeModule = null!;
    [Wire] BuildingSpeedUpModule _speedUpModule = null!;
    [Wire] BuildingPlacementModule _placementModule = null!;
    [Wire] BuildingPager _pager = null!;
    [Wire] Text _restingText = null!;
    [Wire] CanvasGroup _panel = null!, _standing = null!;
    [Wire] CrossFader _before = null!;

    /// <summary>The building that is viewed; null while one is placed or moved.</summary>
    CityLoopBuildingData? _shown;
    EditableBuildingAdapter? _editableBuilding;

    /// <summary>The parcel of a placed building before it was moved.</summary>
    int _origin;
    BuildingPanelEventHandler? _animationWait;

    public override string FaderCategory => "";
    public override bool AllowCameraMovement => true;
    public bool ShouldBlockUi => _editableBuilding != null && Object.ActiveInTree;

    static ICityLoopModel City => Context.GetModel<ICityLoopModel>();
    static BuildingPanelWorldHandler World => Context.City.WorldHandler;

    public void InitForExistingBuilding(int buildingInstanceId, Transform cityBuildingTransform)
    {
        ClearUI();
        if ((_shown = FindBuilding(buildingInstanceId)) == null) return;
        Refresh();
        World.SetBuildingSelected(_shown.ParcelNumber, cityBuildingTransform);
    }

    public void InitForBuyNewBuilding(int offerId, int parcel)
    {
        ClearUI();
        if (City.GetOfferById(offerId) is not { } offer)
        {
            Log.Error($"There is no offer with id={offerId}");
            return;
        }
        int agreed = FindMissing(offer)?.GemPrice.Amount ?? 0;
        Place(offer, () => Purchase(offer, agreed));
        World.PlaceBuilding(offer);
    }

    public void InitForMoveFromInventoryBuilding(int buildingInstanceId, int parcel)
    {
        ClearUI();
        if (FindBuilding(buildingInstanceId) is not { } building) return;
        Place(building, () => Unstash(building));
        World.PlaceBuilding(building);
    }

    public void OnParcelClicked(int parcelNumber)
    {
        if (_editableBuilding is { HasBeenPlaced: true } standing) World.MoveBuilding(standing.InstanceId, parcelNumber);
        else if (_editableBuilding is { } ghost) World.MovePreview(ghost.Definition.Id, ghost.Level, parcelNumber, ghost.Rotation);
    }

    /// <summary>Switches to another building of the city.</summary>
    public void Show(CityLoopBuildingData building)
    {
        if (Context.City.ActiveBehaviour?.GetCityBuildingBehaviourByInstanceId(building.InstanceId) is { } house)
            InitForExistingBuilding(building.InstanceId, house.Transform);
    }

    protected override void Init()
    {
        RegisterEvent<CityModelEvents.OnBuildingUpgradeTaskChanged>(OnTaskChanged);
        RegisterEvent<CityModelEvents.OnBuildingMovedToInventory>(_ => CloseAlone());
        Refresh();
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (_editableBuilding is { HasBeenPlaced: true } moved) PutBack(moved.InstanceId);
        _animationWait?.Dispose();
        (_shown, _editableBuilding, _animationWait) = (null, null, null);
        World.RestoreWorld();
    }

    static CityLoopBuildingData? FindBuilding(int instanceId)
    {
        var building = City.GetBuildingByInstanceId(instanceId);
        if (building == null) Log.Error($"There is no building with instance id={instanceId}");
        return building;
    }

    void ClearUI()
    {
        if (_shown != null || _editableBuilding != null) _before.Take(_panel);
        (_shown, _editableBuilding) = (null, null);
        _looks.CheckAndSetState("Empty");
    }

    void Renew()
    {
        if (_shown == null) return;
        _before.Take(_panel);
        Refresh();
    }

    void Refresh()
    {
        if (_shown is not { } building) return;
        bool canUpgrade = building.IsUpgradeTaskAvailable(Context.ServerTime);
        _looks.CheckAndSetState(canUpgrade ? "Upgrade" : building.UpgradeTask != null ? "Waiting" : "Resting");
        _info.Init(building.Definition, building.Level, showUpgradeOptions: canUpgrade);
        _manipulation.Init(building, () => EditPosition(building));
        _pager.Init(this, building);
        if (canUpgrade) _upgradeModule.Init(building, () => WaitForAnimation(building.ParcelNumber));
        else if (building.UpgradeTask != null) _speedUpModule.Init(building, Renew);
        else _restingText.Value = (building.Level < building.Definition.MaxLevel ? "city.resting" : "city.complete").Translate();
    }

    void OnTaskChanged(CityModelEvents.OnBuildingUpgradeTaskChanged e)
    {
        if (_shown is not { UpgradeTask: null }) Renew();
        else if (_shown.InstanceId == e.BuildingInstanceId) Run(AwaitBuilders(_shown));
    }

    /// <summary>
    /// After an upgrade, the server determines which building can be upgraded next. Waits for its answer, and then refreshes the panel,
    /// unless this building has a new task, whose event does that.
    /// </summary>
    IEnumerator<Wait> AwaitBuilders(CityLoopBuildingData building)
    {
        yield return Wait.Until(() => !Context.CommonApplication!.Backend.IsCommandSenderBusy);
        if (_shown == building && building.UpgradeTask == null) Renew();
    }

    void Place(EditableBuildingAdapter building, Action confirm)
    {
        (_shown, _editableBuilding) = (null, building);
        _looks.CheckAndSetState("Placing");
        _info.Init(building.Definition, building.Level, showUpgradeOptions: false);
        _placementModule.Init(building.HasBeenPlaced, confirm, CloseSelf);
    }

    void EditPosition(CityLoopBuildingData building)
    {
        _origin = building.ParcelNumber;
        _before.Take(_panel);
        Place(building, () =>
        {
            Show(building);
            // Some of these buttons lie outside the panel, where the fading picture of the old panel does not cover them.
            _standing.FadeIn();
        });
        World.EditBuildingPosition(building);
    }

    /// <summary>Moves the building back to its old parcel, if the player leaves without confirming the new one.</summary>
    void PutBack(int instanceId)
    {
        if (City.GetBuildingInstanceId(_origin) < 0) Context.ProcessCommand(new MoveBuildingToParcelData(_origin, instanceId));
    }

    static MissingArticles? FindMissing(CityLoopShopOfferData offer) =>
        Context.GetModel<IWarehouseModel>().GetMissingPurchasableArticles(offer.Price);

    /// <summary>
    /// Buys the building. The player may have spent the price while they chose a parcel: if it now costs more gems than they have agreed
    /// to, they are asked again.
    /// </summary>
    void Purchase(CityLoopShopOfferData offer, int agreed)
    {
        if (FindMissing(offer) is { IsValid: true, GemPrice: var gems } && gems.Amount <= agreed
            && Context.GetModel<IWarehouseModel>().HasEnough(gems)) Build(offer, isForGems: true);
        else Context.PaymentConfirmationManager.PayOrBuyMissing(offer.Price, isForGems => Build(offer, isForGems));
    }

    void Build(CityLoopShopOfferData offer, bool isForGems)
    {
        int parcel = World.LastSelectedParcel;
        Context.ProcessCommand(isForGems
            ? new PurchaseBuildingForGemsData(offer.OfferId, parcel)
            : new PurchaseBuildingData(offer.OfferId, parcel));
        World.DropPreview();
        Context.Popups.CloseBelow<BuildingPopup>();
        WaitForAnimation(parcel);
    }

    void Unstash(CityLoopBuildingData building)
    {
        Context.ProcessCommand(new MoveBuildingFromStashData(World.LastSelectedParcel, building.InstanceId));
        Context.Popups.CloseBelow<BuildingPopup>();                      // reopened, the shop would take the camera back to where it was
        CloseSelf();
    }

    /// <summary>Hides the panel, and keeps the camera on the parcel while the building there is put up or replaced.</summary>
    void WaitForAnimation(int parcel)
    {
        (_shown, _editableBuilding) = (null, null);
        TakeClicks(false);
        Play(PopupAnimations.Close);
        World.ZoomOnBuilding(Context.City.ActiveBehaviour?.GetParcelTransform(parcel));
        _animationWait = new(Context, _ => CloseAlone());
    }
}

/// <summary>A building for which a parcel is chosen: one of the player's, or one from the shop, which has no instance yet.</summary>
public sealed record EditableBuildingAdapter(
    CityLoopBuildingDefinition Definition, int Level, int Rotation, int InstanceId, bool HasBeenPlaced)
{
    public static implicit operator EditableBuildingAdapter(CityLoopBuildingData building) =>
        new(building.Definition, building.Level, building.Rotation, building.InstanceId, building.IsBuilt);

    public static implicit operator EditableBuildingAdapter(CityLoopShopOfferData offer) =>
        new(offer.BuildingDefinition, offer.InitialBuildingLevel, Rotation: 0, InstanceId: -1, HasBeenPlaced: false);
}
