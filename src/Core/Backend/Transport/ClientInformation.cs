namespace Hollowmere.Backend;

/// <summary>What the game tells the server about itself, in a header of every request.</summary>
public sealed class ClientInformation(string store, string version, string? identifier)
{
    public string Store { get; } = store;
    public string Version { get; } = version;

    /// <summary>Not sent to the server.</summary>
    [JsonIgnore]
    public string? Identifier { get; } = identifier;

    public string Language { get; set; } = "en";
}
