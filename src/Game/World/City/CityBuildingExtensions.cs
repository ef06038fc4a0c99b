namespace Hollowmere.World;

public static class CityBuildingExtensions
{
    public static string GetPrefabAddressablesPath(this CityLoopBuildingData buildingData) =>
        buildingData.Definition.GetPrefabAddressablesPath(buildingData.Level);

    /// <summary>Returns the path of a building's template. The look of some buildings changes with their level.</summary>
    public static string GetPrefabAddressablesPath(this CityLoopBuildingDefinition building, int level)
    {
        string path = GlobalConstants.CityBuildingsAssetFolder + building.AssetName;
        return building.HasVisualUpgrades
            ? string.Create(CultureInfo.InvariantCulture, $"{path}_{building.GetVisualLevel(level):D2}")
            : path;
    }
}
