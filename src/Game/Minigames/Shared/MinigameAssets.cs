namespace Hollowmere.Minigames;

/// <summary>Finds the stages, boards and shapes of the minigames.</summary>
static class MinigameAssets
{
    /// <summary>Returns an asset. If it is missing, returns null and logs the problem.</summary>
    /// <param name="problem">The text for the log; by default it names the address.</param>
    public static T? Find<T>(string address, string logTag, string? problem = null) where T : DataAsset
    {
        var asset = Assets.Find<T>(address);
        if (asset == null) Log.Warning(problem ?? $"Failed to load {address}", logTag);
        return asset;
    }
}
