using Newtonsoft.Json;

namespace Hollowmere.Backend;

/// <summary>The game's one road to its server.</summary>
public sealed class BackendFacade
{
    /// <summary>How everything between game and server is written and read. The game's own converters join it at start.</summary>
    public static JsonSerializerSettings JsonSerializerSettings { get; } = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateFormatString = JsonParserPolymorph.DateFormat,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
    };
}
