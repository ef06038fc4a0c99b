/*
 * Converts document fields to JSON and back without losing the difference between times and texts.
 * Both directions walk nested maps and lists recursively. A time becomes a map with the single key
 * "$t", which reading turns back into a DateTime.
 */
using Newtonsoft.Json.Linq;

namespace Hollowmere.Backend;

/// <summary>The fields of a cloud document, or a map within it.</summary>
[JsonConverter(typeof(CloudValueConverter))]
public sealed class CloudFields : Dictionary<string, object?>;

/// <summary>Writes a time as an object of its own, so that a text that looks like a date stays a text.</summary>
public sealed class CloudValueConverter : JsonConverter
{
    const string Moment = "$t";
    /// <summary>
    /// Seven decimals keep a DateTime's full precision, and K writes "Z" for UTC: half past twelve
    /// ends in "T12:30:00.0000000Z".
    /// </summary>
    const string Format = "yyyy'-'MM'-'dd'T'HH':'mm':'ss'.'fffffffK";

    /// <summary>
    /// The attribute on CloudFields selects this converter directly, so it needn't offer itself for
    /// other types.
    /// </summary>
    public override bool CanConvert(Type objectType) => false;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        (var parsing, reader.DateParseHandling) = (reader.DateParseHandling, DateParseHandling.None);
        // Has to happen while date parsing is off, or the reader would turn texts that look like
        // dates into DateTime values. The old setting is then restored for the rest of the
        // document.
        var token = JToken.Load(reader);
        reader.DateParseHandling = parsing;
        return Read(token);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => Write(value).WriteTo(writer);

    /// <summary>
    /// Only a map with "$t" as its sole key is a time; with a second key it stays a map. Whole
    /// numbers come back as long, whatever integer type was written.
    /// </summary>
    static object? Read(JToken token) => token switch
    {
        JObject { Count: 1 } map when map[Moment] is { } text =>
            DateTime.Parse((string)text!, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal),
        JObject map => ReadMap(map),
        JArray list => list.Select(Read).ToList(),
        _ => ((JValue)token).Value,
    };

    static CloudFields ReadMap(JObject map)
    {
        var fields = new CloudFields();
        foreach (var (name, value) in map) fields[name] = Read(value!);
        return fields;
    }

    /// <summary>
    /// The order matters: maps and strings are enumerable too, so they must be matched before the
    /// list case, which would split a text into characters.
    /// </summary>
    static JToken Write(object? value) => value switch
    {
        null => JValue.CreateNull(),
        DateTime time => new JObject { [Moment] = time.AsUtc().ToString(Format, CultureInfo.InvariantCulture) },
        IReadOnlyDictionary<string, object?> map => new JObject(map.Select(field => new JProperty(field.Key, Write(field.Value)))),
        string text => new JValue(text),
        System.Collections.IEnumerable list => new JArray(list.Cast<object?>().Select(Write)),
        _ => new JValue(value),
    };
}
