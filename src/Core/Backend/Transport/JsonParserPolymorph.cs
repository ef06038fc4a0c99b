namespace Hollowmere.Backend;

public interface IJsonParser
{
    T? DeserializeObject<T>(string value);
    string SerializeObject(object value);
}

/// <summary>Writes and reads JSON with the settings it was given.</summary>
public sealed class JsonParserPolymorph(JsonSerializerSettings? settings = null) : IJsonParser
{
    static readonly JsonSerializerSettings DefaultSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateFormatString = BackendFacade.BackendDateFormat,
    };

    readonly JsonSerializerSettings _settings = settings ?? DefaultSettings;

    public T? DeserializeObject<T>(string value) => JsonConvert.DeserializeObject<T>(value, _settings);

    public string SerializeObject(object value) => JsonConvert.SerializeObject(value, _settings);
}
