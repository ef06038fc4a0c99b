namespace Hollowmere.World;

/// <summary>Lists the assets of a convoy's vehicles, which are in these two folders, and loads them into the scene.</summary>
public sealed class ConvoyAsyncLoader(string leadingVehicleFolder, string vehiclesFolder)
{
    List<string> _vehicles = [];

    public ConvoyAsyncLoader() : this(GlobalConstants.TrainAssetFolder, GlobalConstants.WagonAssetFolder) { }

    /// <summary>Returns the assets of the convoy, always with the locomotive first.</summary>
    public List<string> GetVehicles() => [.. _vehicles];

    public ConvoyAsyncLoader LoadConvoyAssetsAsync(string locomotiveAsset, IEnumerable<string> wagonAssets, bool randomizeOrder = false)
    {
        _vehicles = [.. wagonAssets.Select(wagon => vehiclesFolder + wagon)];
        if (randomizeOrder) _vehicles.Shuffle();
        _vehicles.Insert(0, leadingVehicleFolder + locomotiveAsset);
        return this;
    }

    /// <summary>
    /// Loads vehicles below a parent. When each of them has loaded or failed, the callback is called once with the loaded vehicles, in
    /// order and still hidden.
    /// </summary>
    public static void LoadAsync(
        AssetManager assets, IReadOnlyList<string> vehicles, Transform parent, Action<List<SceneObject>> onComplete)
    {
        var loaded = new SceneObject?[vehicles.Count];
        int left = vehicles.Count;
        for (int i = 0; i < loaded.Length; i++)
        {
            int index = i;
            assets.InstantiateWhenIdle(vehicles[i], parent, vehicle =>
            {
                if (vehicle != null) vehicle.Active = false;
                loaded[index] = vehicle;
                if (--left == 0) onComplete([.. loaded.OfType<SceneObject>()]);
            });
        }
    }
}
