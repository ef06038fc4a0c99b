namespace Hollowmere;

/// <summary>The game's own part of the runtime data.</summary>
public abstract class RuntimeDataObject : DataAsset;

/// <summary>Tells which build is running.</summary>
[Wire]
public sealed class RuntimeDataAsset : DataAsset
{
    public string? ConfigKey { get; set; }
    public string ProjectCode { get; set; } = "";
    public string BuildNumber { get; set; } = "";

    /// <summary>Whether developers run the game: it then logs more, and allows their commands.</summary>
    public bool IsDevelopment { get; set; }
    public string AppleAppId { get; set; } = "";
    public RuntimeDataObject? CustomDataObject { get; set; }
}
