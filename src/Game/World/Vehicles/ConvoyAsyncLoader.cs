namespace Hollowmere.World;

/// <summary>Lists the assets of a train and loads them into the scene.</summary>
public static class ConvoyAsyncLoader
{
    /// <summary>Returns the assets of a train's vehicles, always with the locomotive first.</summary>
    public static List<string> GetVehicles(string locomotiveAsset, IEnumerable<string> wagonAssets, bool randomizeOrder = false)
    {
        List<string> vehicles = [.. wagonAssets.Select(static wagon => GlobalConstants.WagonAssetFolder + wagon)];
        if (randomizeOrder) vehicles.Shuffle();
        vehicles.Insert(0, GlobalConstants.TrainAssetFolder + locomotiveAsset);
        return vehicles;
    }

    /// <summary>
    /// Loads vehicles below a parent. The callback is called once, when all have loaded or failed to, with those that have: in order and
    /// still hidden.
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
