using Definitions;
using Hollowmere.Models.Player;
using Hollowmere.Models.Regions;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.Models.City;

/// <summary>The player's city: land that is bought in waves, buildings on it and in the stash, and the people in them.</summary>
[Model("city_loop")]
public sealed partial class CityLoopModel : ModelBase<CityLoopSessionData>, ICityLoopModel
{
    const string LogTag = "CityLoop";
    const int NoBuilding = -1;

    readonly HashSet<int> _parcels = [];
    readonly List<CityLoopBuildingData> _buildings = [];
    readonly List<CityLoopShopOfferData> _shopOffers = [];
    DateTime _upgradeTaskNextReplaceAt;

    public DateTime NextVideoReplaceAt { get; private set; }
    public IReadOnlyCollection<int> Parcels => _parcels;
    public int CurrentParcelWave { get; private set; }
    public IReadOnlyList<CityLoopParcelDefinition> ParcelsForSale { get; private set; } = [];
    public int Population { get; private set; }

    protected override void Init(CityLoopSessionData? initialData)
    {
        if (initialData is null) return;
        _parcels.UnionWith(initialData.Parcels);
        CurrentParcelWave = CalculateParcelWave();
        foreach (var building in initialData.Buildings) AddBuilding(building, markAsNew: false, sendEvent: false);
        foreach (var offer in Context.Definitions.Get<CityLoopBuildingOfferDefinition>() ?? [])
            AddOffer(offer, initialData.ShopOffers.Find(data => data.OfferId == offer.Id)?.BoughtCount ?? 0);
        _upgradeTaskNextReplaceAt = initialData.UpgradeTaskNextReplaceAt;
        NextVideoReplaceAt = initialData.UpgradeTaskNextVideoReplaceAt;
        UpdateParcelsForSale();
        RecalculatePopulation();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLevelUp);
    }

    protected override void PostInit(CityLoopSessionData? initialData) =>
        Context.Get<WarehouseModel>().RegisterStorage(Articles.Population, null, (_, _) => Population);

    public override CityLoopSessionData Export() => new()
    {
        Parcels = [.. _parcels.Order()],
        ShopOffers =
        [
            .. _shopOffers.Where(offer => offer.BoughtCount > 0).OrderBy(offer => offer.OfferId)
                .Select(offer => new CityLoopShopOfferSessionData { OfferId = offer.OfferId, BoughtCount = offer.BoughtCount })
        ],
        Buildings = [.. _buildings.OrderBy(building => building.InstanceId).Select(building => building.Export())],
        UpgradeTaskNextReplaceAt = _upgradeTaskNextReplaceAt,
        UpgradeTaskNextVideoReplaceAt = NextVideoReplaceAt
    };

    public override void Dispose()
    {
        base.Dispose();
        UnregisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLevelUp);
    }

    public CityLoopBuildingData? GetBuildingByInstanceId(int instanceId) => _buildings.Find(building => building.InstanceId == instanceId);
    public IEnumerable<CityLoopBuildingData> GetBuildingsInInventory() => _buildings.Where(building => building.IsInInventory);
    public IEnumerable<CityLoopBuildingData> GetPlacedBuildings() => _buildings.Where(building => building.ParcelNumber > 0);

    public IEnumerable<CityLoopShopOfferData> GetBuildingsShopOffersForRegion(int region) =>
        _shopOffers.Where(offer => offer.Region == region && offer.AvailableCount > 0);

    public CityLoopShopOfferData? GetOfferById(int offerId) => _shopOffers.Find(offer => offer.OfferId == offerId);
    public bool HasParcel(int parcelNumber) => _parcels.Contains(parcelNumber);

    public int GetBuildingInstanceId(int parcelNumber) =>
        _buildings.Find(building => building.ParcelNumber == parcelNumber)?.InstanceId ?? NoBuilding;

    public IReadOnlyCollection<CityLoopBuildingData> GetCityBuildings() => _buildings;

    public bool IsVisualLevelUpAfterNextUpgrade(int buildingInstanceId) =>
        GetBuildingByInstanceId(buildingInstanceId) is { } building && building.Definition.IsVisualLevelUp(building.Level);

    public bool CanReplaceUpgradeTask(DateTime serverTime) => serverTime > _upgradeTaskNextReplaceAt;

    public TimeSpan RemainingTimeToNextUpgradeTaskReplacement(DateTime serverTime) =>
        CanReplaceUpgradeTask(serverTime) ? TimeSpan.Zero : _upgradeTaskNextReplaceAt - serverTime;

    public void PurchaseParcel(int parcelNumber)
    {
        _parcels.Add(parcelNumber);
        TriggerEventAsync(new CityEvents.OnParcelPurchased(parcelNumber));
        RefreshCurrentParcelWave();
    }

    public void RefreshCurrentParcelWave()
    {
        int before = CurrentParcelWave;
        CurrentParcelWave = CalculateParcelWave();
        UpdateParcelsForSale();
        if (CurrentParcelWave != before) TriggerEventAsync(new CityEvents.OnParcelWaveChanged(CurrentParcelWave));
    }

    /// <summary>The first wave lasts until the player has learned to build; then the highest parcel leads on.</summary>
    int CalculateParcelWave()
    {
        if (Context.Get<RegionModel>().GetQuest(RegionQuestConsts.TrainDeconstruct) is { IsClaimed: false }) return 1;

        // The parcel that an account brings lies outside the order.
        int bonusParcel = Context.Definitions.GetSetting("orvel_id", GameSettingKey.ParcelId);
        int highest = _parcels.Where(parcel => parcel != bonusParcel).DefaultIfEmpty().Max();
        if (highest == 0) return 1;

        var next = Context.Definitions.Find<CityLoopParcelDefinition>(highest + 1);
        return next?.RequiredParcelsCount == _parcels.Count ? next.Wave : Context.Definitions.Get<CityLoopParcelDefinition>(highest).Wave;
    }

    void UpdateParcelsForSale()
    {
        int level = Context.Get<PlayerModel>().Level;
        ParcelsForSale =
        [
            .. (Context.Definitions.Get<CityLoopParcelDefinition>() ?? [])
                .Where(parcel => !_parcels.Contains(parcel.Id) && parcel.Wave <= CurrentParcelWave && parcel.LevelFrom <= level)
                .OrderBy(parcel => parcel.Id)
        ];
    }

    void RecalculatePopulation()
    {
        int population = GetPlacedBuildings().Sum(building => building.GetLevelDefinition().Population);
        if (population == Population) return;
        Population = population;
        TriggerEventAsync(new CityModelEvents.OnPopulationChanged());
    }

    void AddOffer(CityLoopBuildingOfferDefinition offer, int boughtCount)
    {
        if (Context.Definitions.Find<CityLoopBuildingDefinition>(offer.BuildingId) is { } building)
            _shopOffers.Add(new CityLoopShopOfferData(offer, building, boughtCount));
        else
            Log.Error($"Failed to find building with id:{offer.BuildingId}", LogTag);
    }

    void OnPlayerLevelUp(PlayerEvents.OnPlayerLeveledUp evt) => UpdateParcelsForSale();
}
