namespace Engine;

/// <summary>An asset, or the task that reads it, and how many requests use it.</summary>
sealed class AssetEntry
{
    public EngineObject? Asset { get; set; }
    public Task<EngineObject>? Reading { get; set; }
    public string Problem { get; set; } = "";
    public int Uses { get; set; }

    /// <summary>Whether the asset stays in memory for good, because code got it without a request that it could release.</summary>
    public bool Kept { get; private set; }

    public void Keep() => Kept = true;
}
