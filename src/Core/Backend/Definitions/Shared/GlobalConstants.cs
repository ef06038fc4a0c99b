namespace Definitions;

/// <summary>The folders of the assets, by kind, and the assets that replace a missing one.</summary>
public static class GlobalConstants
{
    public static readonly string TrainAssetFolder = "TrainPrefabs/";
    public static readonly string WagonAssetFolder = "WagonPrefabs/";
    public static readonly string VehicleAssetFolder = "VehiclePrefabs/";
    public static readonly string CityBuildingsAssetFolder = "CityBuildingPrefabs/";
    public static readonly string StationAssetFolder = "StationPrefabs/";
    public static readonly string EventBuildings = "EventBuildings/";
    public static readonly string FallbacksFolder = "Fallbacks/";
    public static readonly string FallbackLocomotiveAsset = "prussian_p8";
    public static readonly string FallbackWagonAsset = "gwr_k6_coach";
    public static readonly string FallbackShipAsset = "contract/gold_ship";
    public static readonly string FallbackSeaportShipAsset = "starting_ship_1";
}
