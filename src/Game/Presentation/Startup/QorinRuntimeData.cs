namespace Hollowmere.Presentation;

/// <summary>The addresses and configurations of this build.</summary>
[Wire]
public sealed class QorinRuntimeData : RuntimeDataObject
{
    /// <summary>The address that returns all others. If it is empty, the game uses the server that comes with it.</summary>
    public string ApiUrl { get; set; } = "";
    public string CdnUrl { get; set; } = "";
    public string LogUrl { get; set; } = "";

    /// <summary>The page where the player gets a newer version.</summary>
    public string StoreUrl { get; set; } = "";

    /// <summary>How links to the game begin.</summary>
    public List<string> ValidUrls { get; set; } = [];

    /// <summary>At most one of a type.</summary>
    public List<DataAsset> Configs { get; set; } = [];
}

/// <summary>A build that always logs in as the same player.</summary>
[Wire]
public sealed class ForceDeviceIdConfiguration : DataAsset
{
    public string DeviceId { get; set; } = "";
}
