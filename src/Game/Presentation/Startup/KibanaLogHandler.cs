using System.Runtime.InteropServices;

namespace Hollowmere.Presentation;

/// <summary>A log message as the server keeps it. It holds no secret.</summary>
public sealed record KibanaLogData(
    string logType, string tag, string message, string stack, string clientStore, string clientVersion, string clientTime,
    string deviceId, string deviceInfo, string operatingSystem, string playerId);

/// <summary>Sends log messages of the given level or above to the server, where they can be searched. Called on any thread.</summary>
public sealed class KibanaLogHandler(LogLevel logLevel, BackendFacade backend) : Writer(logLevel)
{
    const int LongestTag = 45;
    const string Unknown = "As-yet-unknown";
    const string TimeFormat = "yyyy-MM-ddTHH:mm:ss.fffzzz";

    readonly string _deviceId = backend.DeviceFingerprint, _deviceInfo = Device.Gpu.Name;

    public static string GetClientTime() => Clock.Utc.ToLocalTime().ToString(TimeFormat, CultureInfo.InvariantCulture);

    protected override void WriteLogMessage(string tag, string description, string stackTrace, LogType type)
    {
        if (tag == "") tag = description.Length > LongestTag ? description[..LongestTag] : description;
        string? playerId = backend.Login.Profile?.PlayerId;
        backend.SendLogAsync(new KibanaLogData(
            type.ToString(), tag, description, stackTrace, backend.ClientInformation.Store, backend.ClientInformation.Version,
            GetClientTime(), _deviceId, _deviceInfo, RuntimeInformation.OSDescription,
            string.IsNullOrEmpty(playerId) ? Unknown : playerId));
    }
}
