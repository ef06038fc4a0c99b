using System.Xml;
using System.Xml.Linq;

namespace Hollowmere.Presentation;

/// <summary>
/// The settings of this run of the game: the build's runtime data and, in development, the values of "config.xml" that replace them.
/// </summary>
public sealed class AppConfig
{
    readonly QorinRuntimeData? _data = RuntimeData.GetRuntimeDataObject<QorinRuntimeData>();
    readonly string? _apiUrl, _configCdnUrl;
    string? _deviceId, _cdnUrl;

    public AppConfig(bool loadConfigXml)
    {
        if (GetConfiguration<ForceDeviceIdConfiguration>() is { DeviceId: { Length: > 0 } forced })
            (_deviceId, ForceDeviceIdLogin) = (forced, true);
        if (!loadConfigXml || !IsDevelopment || ReadConfigXml() is not { } config) return;
        _apiUrl = Address(config, "apiUrl");
        _configCdnUrl = Address(config, "cdnUrl");
        if (config.Element("deviceId") is { } deviceId) _deviceId = deviceId.Value;
        if (config.Element("forceDeviceIdLogin") is { } force) ForceDeviceIdLogin = force.Value == "true";
    }

    /// <summary>The address at which the server lists its other addresses; empty for the server that comes with the game.</summary>
    public string ApiUrl => _apiUrl ?? _data?.ApiUrl ?? "";

    /// <summary>
    /// The address for downloads. The one that the server sends is only used if "config.xml" explicitly names the build's own server.
    /// </summary>
    public string CdnUrl => _configCdnUrl ?? (_apiUrl != null && _apiUrl == _data?.ApiUrl ? _cdnUrl : null) ?? _data?.CdnUrl ?? "";

    public string LogUrl => _data?.LogUrl ?? "";
    public string StoreUrl => _data?.StoreUrl ?? "";
    public IReadOnlyList<string> ValidUrls => _data?.ValidUrls ?? [];
    public string ClientVersion => $"{RuntimeData.BundleVersion}.{RuntimeData.BuildNumber}";
    public bool IsDevelopment => RuntimeData.IsDevelopment;

    /// <summary>The store whose prices apply.</summary>
    public string ClientStore => "google_play";

    /// <summary>Distinguishes this installation from others; no secret.</summary>
    public string DeviceId => _deviceId ?? Device.Id;

    /// <summary>Whether the login uses the device id alone, whatever tokens there are.</summary>
    public bool ForceDeviceIdLogin { get; set; }

    /// <summary>Whether the player is asked for their consent in this run, and their latest answers.</summary>
    public bool RequireConsent { get; set; }
    public List<ServiceConsent> Consents { get; set; } = [];

    public void SetCustomDeviceId(string deviceId) => _deviceId = deviceId;
    public void SetCdnUrl(string url) => _cdnUrl = url;

    public T? GetConfiguration<T>() where T : DataAsset => _data?.Configs.OfType<T>().FirstOrDefault();

    static XElement? ReadConfigXml()
    {
        try
        {
            return XDocument.Load(FileUtils.GetPersistentPath("config.xml")).Element("config");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException or XmlException)
        {
            return null;                                                 // the file is optional
        }
    }

    /// <summary>Reads an address. The login is sent there, so it has to be an HTTPS address, except on this machine.</summary>
    static string? Address(XElement config, string name)
    {
        if (config.Element(name)?.Value is not { } text) return null;
        if (Uri.TryCreate(text, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || address.IsLoopback))
            return text;
        Log.Warning($"config.xml: {name} is left out, since it is no HTTPS address: {text}", nameof(AppConfig));
        return null;
    }
}
