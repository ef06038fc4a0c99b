/*
 * Keeps the player's city and works out what follows from it: the current parcel wave, the parcels
 * for sale and the population. Init loads the saved parcels, buildings and offers, derives these
 * values and then subscribes to the events that can change them. The parcel wave has to be
 * calculated before the sale list, because the list is filtered by it. Purchases and the claimed
 * train quest update both, while a level up or a registered account only refreshes the list.
 * Export saves just the basic state, since the rest is derived again on load.
 */
namespace Hollowmere.Models.City;

/// <summary>The player's city: its parcels, what stands on them, what waits in the stash, and the people who live there.</summary>
[Model("city_loop")]
public sealed partial class CityLoopModel : ModelBase<CityLoopSessionData>, ICityLoopModel
{
    const string LogTag = "CityLoop";
    const int FirstWave = 1;
    /// <summary>
    /// The same number as the stash, but used as an instance id: it means that no building was
    /// found on a parcel.
    /// </summary>
    const int NoBuilding = -1;

    readonly HashSet<int> _parcels = [];
    readonly List<CityLoopBuildingData> _buildings = [];
    readonly List<CityLoopShopOfferData> _shopOffers = [];
    readonly List<CityLoopParcelDefinition> _parcelsForSale = [];
    /// <summary>
    /// Stays at the earliest possible time until it is loaded or set, so a free replacement is
    /// allowed by default.
    /// </summary>
    DateTime _upgradeTaskNextReplaceAt;

    public DateTime NextVideoReplaceAt { get; private set; }
    public IReadOnlyCollection<int> Parcels => _parcels;
    public int CurrentParcelWave { get; private set; }
    public IReadOnlyList<CityLoopParcelDefinition> ParcelsForSale => _parcelsForSale;
    public int Population { get; private set; }

    /// <summary>The parcel of the house that players get when they register an account; 0 if there is no such house.</summary>
    int AccountParcel => Context.Definitions.GetSetting("orvel_id", GameSettingKey.ParcelId);

    protected override void Init(CityLoopSessionData? initialData)
    {
        // Without session data the city stays empty and no event handlers are registered.
        if (initialData is null) return;

        Log.Debug("New City Loop is enabled", LogTag);
        _parcels.UnionWith(initialData.Parcels ?? []);
        // Needs the parcels from the line above; UpdateParcelsForSale further down needs this
        // wave.
        CurrentParcelWave = CalculateParcelWave();
        foreach (var building in initialData.Buildings ?? []) AddBuilding(building, markAsNew: false, sendEvent: false);
        AddOffers(initialData.ShopOffers ?? []);
        (_upgradeTaskNextReplaceAt, NextVideoReplaceAt) = (initialData.UpgradeTaskNextReplaceAt, initialData.UpgradeTaskNextVideoReplaceAt);

        UpdateParcelsForSale();
        RecalculatePopulation();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLevelUp);
        RegisterEvent<RegionEvents.OnRegionQuestClaimed>(OnRegionQuestClaimed);
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => UpdateParcelsForSale());
    }

    /// <summary>Registers the population as an article of the warehouse, because the rest of the game treats it as one.</summary>
    protected override void PostInit(CityLoopSessionData? initialData) =>
        Context.Get<WarehouseModel>().RegisterStorage(Articles.Population, null, (_, _) => Population);

    /// <summary>
    /// Lists are sorted so that the same state gives the same output. Offers never bought are left
    /// out, and AddOffers gives them a count of 0 again.
    /// </summary>
    public override CityLoopSessionData Export() => new()
    {
        Parcels = [.. _parcels.Order()],
        ShopOffers =
        [
            .. _shopOffers.Where(offer => offer.BoughtCount != 0).OrderBy(offer => offer.OfferId)
                .Select(offer => new CityLoopShopOfferSessionData { OfferId = offer.OfferId, BoughtCount = offer.BoughtCount }),
        ],
        Buildings = [.. _buildings.OrderBy(building => building.InstanceId).Select(building => building.Export())],
        UpgradeTaskNextReplaceAt = _upgradeTaskNextReplaceAt,
        UpgradeTaskNextVideoReplaceAt = NextVideoReplaceAt,
    };

    public CityLoopBuildingData? GetBuildingByInstanceId(int instanceId)
    {
        foreach (var building in _buildings)
            if (building.InstanceId == instanceId) return building;
        return null;
    }
    public IEnumerable<CityLoopBuildingData> GetBuildingsInInventory() => _buildings.Where(building => building.IsInInventory);
    /// <summary>
    /// Evaluated while the caller iterates, so adding a building during the loop makes the
    /// enumeration throw. Copy the result first if the loop adds buildings.
    /// </summary>
    public IEnumerable<CityLoopBuildingData> GetPlacedBuildings() => _buildings.Where(building => building.IsPlaced);
    public IReadOnlyCollection<CityLoopBuildingData> GetCityBuildings() => _buildings;

    /// <summary>
    /// Expects a real parcel number: -1 would match the first building in the stash.
    /// </summary>
    public int GetBuildingInstanceId(int parcelNumber) =>
        _buildings.Find(building => building.ParcelNumber == parcelNumber)?.InstanceId ?? NoBuilding;

    /// <summary>
    /// Sold-out offers are hidden, but offers above the player's level are included; UnlockLevel
    /// tells which level they need.
    /// </summary>
    public IEnumerable<CityLoopShopOfferData> GetBuildingsShopOffersForRegion(int region) =>
        _shopOffers.Where(offer => offer.Region == region && offer.AvailableCount > 0);

    public CityLoopShopOfferData? GetOfferById(int offerId) => _shopOffers.Find(offer => offer.OfferId == offerId);
    public bool HasParcel(int parcelNumber) => _parcels.Contains(parcelNumber);

    public bool IsVisualLevelUpAfterNextUpgrade(int buildingInstanceId) =>
        GetBuildingByInstanceId(buildingInstanceId) is { } building && building.ChangesLookAfter(building.Level);

    /// <summary>
    /// The stored time itself is still blocked. At that exact moment this is false, although the
    /// remaining time below is already zero.
    /// </summary>
    public bool CanReplaceUpgradeTask(DateTime serverTime) => serverTime > _upgradeTaskNextReplaceAt;

    public TimeSpan RemainingTimeToNextUpgradeTaskReplacement(DateTime serverTime) =>
        CanReplaceUpgradeTask(serverTime) ? TimeSpan.Zero : _upgradeTaskNextReplaceAt - serverTime;

    /// <summary>
    /// Only counts the purchase and announces it. The building itself enters the city through
    /// AddBuilding.
    /// </summary>
    public void IncrementBoughtCount(int offerId)
    {
        GetOfferById(offerId)?.IncrementBoughtCount();
        TriggerEventAsync(new CityModelEvents.OnBuildingBought(offerId));
    }

    /// <summary>Null for a parcel that the player owns, that needs an account or that does not exist.</summary>
    public CityLoopParcelDefinition? GetPurchasableParcel(int parcelNumber) =>
        HasParcel(parcelNumber) || NeedsAccount(parcelNumber) ? null : Context.Definitions.Find<CityLoopParcelDefinition>(parcelNumber);

    public void PurchaseParcel(int parcelNumber)
    {
        _parcels.Add(parcelNumber);
        // Remembered before the update so that AnnounceWaveAfter can tell whether the wave moved.
        // Both events follow the update, with the purchase announced before the wave.
        var wave = CurrentParcelWave;
        UpdateParcelWave();
        TriggerEventAsync(new CityEvents.OnParcelPurchased(parcelNumber));
        AnnounceWaveAfter(wave);
    }

    /// <summary>
    /// Whether the parcel can't be bought yet: it is meant for the house that comes with an account, and the player has no account.
    /// </summary>
    bool NeedsAccount(int parcel) => parcel == AccountParcel && !Context.GetReadOnly<IGameModel>().HasOrvelIdRegistered;

    void UpdateParcelWave()
    {
        CurrentParcelWave = CalculateParcelWave();
        UpdateParcelsForSale();
    }

    void AnnounceWaveAfter(int wave)
    {
        if (CurrentParcelWave != wave) TriggerEventAsync(new CityEvents.OnParcelWaveChanged(CurrentParcelWave));
    }

    /// <summary>
    /// Returns the wave of the parcel with the highest number, or that of the next parcel if the player has enough parcels for it.
    /// </summary>
    int CalculateParcelWave()
    {
        // The city stays in the first wave until this quest is claimed. If GetQuest returns null,
        // the pattern does not match and the calculation goes on.
        if (Context.GetReadOnly<IRegionModel>().GetQuest(RegionQuestConsts.TrainDeconstruct) is { IsClaimed: false }) return FirstWave;

        int given = AccountParcel;
        // The account's parcel comes with registration rather than progress, so it must not count
        // as the furthest one. With no other parcel the result is 0, which means the first wave.
        var furthest = _parcels.Where(parcel => parcel != given).DefaultIfEmpty().Max();
        if (furthest == 0) return FirstWave;

        // Skips the account's parcel: if that is 7 and the furthest is 6, the next one is 8.
        int following = furthest + 1 == given ? given + 1 : furthest + 1;
        // The account's parcel is counted as owned, since players without an account can't buy it.
        int count = _parcels.Count + (given > 0 && given < following && !HasParcel(given) ? 1 : 0);
        // In that example, a player with parcels 1 to 6 and no account has a count of 6 + 1 = 7.
        // If parcel 8 requires exactly 7, its wave begins; with any other requirement the wave of
        // parcel 6 stays. Registering and getting parcel 7 keeps the count at 7, so the wave does
        // not jump.
        return Context.Definitions.Find<CityLoopParcelDefinition>(following) is { } next && next.RequiredParcelsCount == count
            ? next.Wave
            : Context.Definitions.Get<CityLoopParcelDefinition>(furthest).Wave;
    }

    /// <summary>
    /// Refills the same list, so anyone holding ParcelsForSale sees the new content. No event is
    /// raised for it. A parcel must be purchasable, belong to a wave already reached and fit the
    /// player's level.
    /// </summary>
    void UpdateParcelsForSale()
    {
        var level = Context.GetReadOnly<IPlayerModel>().Level;
        _parcelsForSale.Clear();
        _parcelsForSale.AddRange((Context.Definitions.Get<CityLoopParcelDefinition>() ?? [])
            .Where(parcel => GetPurchasableParcel(parcel.Id) != null && parcel.Wave <= CurrentParcelWave && parcel.LevelFrom <= level)
            .OrderBy(parcel => parcel.Id));
    }

    void AddOffers(List<CityLoopShopOfferSessionData> known)
    {
        // Goes through the defined offers rather than the saved ones, so an offer the player has
        // never bought is listed too. A saved count whose offer is no longer defined is dropped,
        // and so is an offer whose building is unknown.
        foreach (var offer in Context.Definitions.Get<CityLoopBuildingOfferDefinition>() ?? [])
        {
            var boughtCount = known.Find(bought => bought.OfferId == offer.Id)?.BoughtCount ?? 0;
            if (Context.Definitions.Find<CityLoopBuildingDefinition>(offer.BuildingId) is { } building)
                _shopOffers.Add(new CityLoopShopOfferData(offer, building, boughtCount));
            else
                Log.Error($"Failed to find building with id:{offer.BuildingId}", LogTag);
        }
    }

    /// <summary>
    /// The level only filters the list and has no part in the wave, so the wave is not
    /// recalculated.
    /// </summary>
    void OnPlayerLevelUp(PlayerEvents.OnPlayerLeveledUp data) => UpdateParcelsForSale();

    void OnRegionQuestClaimed(RegionEvents.OnRegionQuestClaimed data)
    {
        // Only this quest holds back the wave in CalculateParcelWave. Claiming it can therefore
        // move the wave on without a purchase.
        if (data.QuestId != RegionQuestConsts.TrainDeconstruct) return;
        var wave = CurrentParcelWave;
        UpdateParcelWave();
        AnnounceWaveAfter(wave);
    }
}
