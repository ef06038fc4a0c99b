namespace Hollowmere.Backend;

/// <summary>What the server learns of the program that calls it.</summary>
public sealed class ClientInformation(string store, string version, string? identifier)
{
    public string Store { get; } = store;
    public string Version { get; } = version;

    /// <summary>Stays on this machine.</summary>
    [JsonIgnore]
    public string? Identifier { get; } = identifier;

    public string Language { get; set; } = "en";
}
