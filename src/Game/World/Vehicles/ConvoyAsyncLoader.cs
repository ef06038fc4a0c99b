namespace Hollowmere.World;

/// <summary>The assets of a train, and the way in which they come into the scene.</summary>
public static class ConvoyAsyncLoader
{
    /// <summary>The locomotive always leads.</summary>
    public static List<string> GetVehicles(string locomotiveAsset, IEnumerable<string> wagonAssets, bool randomizeOrder = false)
    {
        List<string> vehicles = [.. wagonAssets.Select(static wagon => GlobalConstants.WagonAssetFolder + wagon)];
        if (randomizeOrder) vehicles.Shuffle();
        vehicles.Insert(0, GlobalConstants.TrainAssetFolder + locomotiveAsset);
        return vehicles;
    }

    /// <summary>
    /// Calls back once, when all are there or known to be missing: those that came, in order and still hidden. They stand below
    /// the parent.
    /// </summary>
    public static void LoadAsync(
        AssetManager assets, IReadOnlyList<string> vehicles, Transform parent, Action<List<SceneObject>> onComplete)
    {
        var loaded = new SceneObject?[vehicles.Count];
        int left = vehicles.Count;
        for (int i = 0; i < loaded.Length; i++)
        {
            int index = i;
            assets.InstantiateInRest(vehicles[i], parent, vehicle =>
            {
                if (vehicle != null) vehicle.Active = false;
                loaded[index] = vehicle;
                if (--left == 0) onComplete([.. loaded.OfType<SceneObject>()]);
            });
        }
    }
}
