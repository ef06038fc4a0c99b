namespace Hollowmere.Models.City;

public interface ICityLoopModel : IReadOnlyModel
{
    /// <summary>When a video may replace an upgrade task again.</summary>
    DateTime NextVideoReplaceAt { get; }

    CityLoopBuildingData? GetBuildingByInstanceId(int instanceId);
    IEnumerable<CityLoopBuildingData> GetBuildingsInInventory();
    IEnumerable<CityLoopBuildingData> GetPlacedBuildings();

    /// <summary>Without those that are sold out.</summary>
    IEnumerable<CityLoopShopOfferData> GetBuildingsShopOffersForRegion(int region);

    CityLoopShopOfferData? GetOfferById(int offerId);
    bool HasParcel(int parcelNumber);
    IReadOnlyCollection<int> Parcels { get; }
    int CurrentParcelWave { get; }

    /// <summary>In the order of their numbers.</summary>
    IReadOnlyList<CityLoopParcelDefinition> ParcelsForSale { get; }

    /// <summary>-1 for an empty parcel.</summary>
    int GetBuildingInstanceId(int parcelNumber);

    /// <summary>For when the quest that opens the city's land is claimed.</summary>
    void RefreshCurrentParcelWave();

    IReadOnlyCollection<CityLoopBuildingData> GetCityBuildings();
    bool IsVisualLevelUpAfterNextUpgrade(int buildingInstanceId);
    bool CanReplaceUpgradeTask(DateTime serverTime);
    TimeSpan RemainingTimeToNextUpgradeTaskReplacement(DateTime serverTime);

    /// <summary>Also the amount of the population article in the warehouse.</summary>
    int Population { get; }
}
