namespace Hollowmere.World;

public static class CityBuildingExtensions
{
    public static string GetPrefabAddressablesPath(this CityLoopBuildingData buildingData) =>
        buildingData.Definition.GetPrefabAddressablesPath(buildingData.Level);

    /// <summary>Where the template of a building is found; with higher levels its look changes.</summary>
    public static string GetPrefabAddressablesPath(this CityLoopBuildingDefinition building, int level)
    {
        string path = GlobalConstants.CityBuildingsAssetFolder + building.AssetName;
        return building.HasVisualUpgrades
            ? string.Create(CultureInfo.InvariantCulture, $"{path}_{building.GetVisualLevel(level):D2}")
            : path;
    }
}
