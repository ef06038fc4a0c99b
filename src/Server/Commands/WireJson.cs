using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>JSON as the game writes and reads it.</summary>
static class WireJson
{
    static readonly JsonSerializer Serializer = JsonSerializer.Create(BackendFacade.JsonSerializerSettings);

    public static string Write(object value) => JsonConvert.SerializeObject(value, BackendFacade.JsonSerializerSettings);

    /// <summary>Returns null if the text is not a record of this type.</summary>
    public static T? Read<T>(string json) where T : class
    {
        // A text that looks like a date stays a text until its member's type is known.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        return Try(() => Serializer.Deserialize(reader, typeof(T))) as T;
    }

    public static object? Read(JToken json, Type type) => Try(() => json.ToObject(type, Serializer));

    static object? Try(Func<object?> read)
    {
        try
        {
            return read();
        }
        catch (Exception error)
            when (error is JsonException or FormatException or OverflowException or ArgumentException or InvalidCastException)
        {
            return null;
        }
    }
}
