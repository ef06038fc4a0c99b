namespace Hollowmere.Presentation;

/// <summary>Where this build finds the world outside.</summary>
[Wire]
public sealed class QorinRuntimeData : RuntimeDataObject
{
    /// <summary>Answers with the list of all other addresses. Without one the game uses the server that comes with it.</summary>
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
