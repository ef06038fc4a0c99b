using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Backend;

/// <summary>
/// Reads an object as the type that its discriminator member names; a name that nobody registered gives the declared type.
/// Bound to a type by <c>[JsonConverter(typeof(…), "Member")]</c>; an instance without a member claims nothing.
/// </summary>
public abstract class SubTypeConverter(string? typeDiscriminator = null) : JsonConverter
{
    public override bool CanWrite => false;

    public abstract IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type);

    public override bool CanConvert(Type objectType) => false;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        // A text that looks like a date must stay a text until its member's type is known.
        (var parsing, reader.DateParseHandling) = (reader.DateParseHandling, DateParseHandling.None);
        var token = JToken.Load(reader);
        reader.DateParseHandling = parsing;
        if (token.Type == JTokenType.Null) return null;

        string? name = typeDiscriminator is null ? null : (string?)token[typeDiscriminator];
        var type = name is not null && GetSubTypeCustomMapping(objectType).TryGetValue(name, out var found) ? found : objectType;
        // Filling a new object goes round the converter, which the type would name again.
        object target = Activator.CreateInstance(type)!;
        using var members = token.CreateReader();
        serializer.Populate(members, target);
        return target;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
