namespace Engine;

/// <summary>One asset with those who use it.</summary>
sealed class AssetEntry
{
    public EngineObject? Asset { get; set; }
    public Task<EngineObject>? Reading { get; set; }
    public string Problem { get; set; } = "";
    public int Uses { get; set; }

    /// <summary>Somebody holds it without counting.</summary>
    public bool Kept { get; private set; }

    public void Keep() => Kept = true;
}
