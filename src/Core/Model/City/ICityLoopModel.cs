namespace Hollowmere.Models.City;

public interface ICityLoopModel : IReadOnlyModel
{
    /// <summary>When an upgrade task may again be replaced for a video.</summary>
    DateTime NextVideoReplaceAt { get; }

    CityLoopBuildingData? GetBuildingByInstanceId(int instanceId);
    IEnumerable<CityLoopBuildingData> GetBuildingsInInventory();
    IEnumerable<CityLoopBuildingData> GetPlacedBuildings();

    /// <summary>Returns the offers of the region's shop that are still available.</summary>
    IEnumerable<CityLoopShopOfferData> GetBuildingsShopOffersForRegion(int region);

    CityLoopShopOfferData? GetOfferById(int offerId);
    bool HasParcel(int parcelNumber);
    IReadOnlyCollection<int> Parcels { get; }
    int CurrentParcelWave { get; }
    IReadOnlyList<CityLoopParcelDefinition> ParcelsForSale { get; }

    /// <summary>Returns the id of the building on a parcel; -1 if the parcel is empty.</summary>
    int GetBuildingInstanceId(int parcelNumber);

    IReadOnlyCollection<CityLoopBuildingData> GetCityBuildings();
    bool IsVisualLevelUpAfterNextUpgrade(int buildingInstanceId);
    bool CanReplaceUpgradeTask(DateTime serverTime);
    TimeSpan RemainingTimeToNextUpgradeTaskReplacement(DateTime serverTime);
    int Population { get; }
}
