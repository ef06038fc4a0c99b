using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Hollowmere.Backend;

/// <summary>
/// Reads an object as the type that its discriminator member names, or as the declared type if that name is not registered. Bound to a type
/// by <c>[JsonConverter(typeof(…), "Member")]</c>; without a member it reads the declared type.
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
        object? envelope = reader.TokenType == JsonToken.Null ? null : Read(reader, objectType, serializer);
        reader.DateParseHandling = parsing;
        return envelope;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    /// <summary>Only the members before the discriminator are buffered; those after it are read directly into the object.</summary>
    object Read(JsonReader reader, Type declared, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject) throw new JsonSerializationException($"No object at '{reader.Path}'.");
        var waiting = new JObject();
        while (NextMember(reader) is { } member)
        {
            waiting[member] = JToken.ReadFrom(reader);
            if (member == typeDiscriminator) break;
        }

        string? name = typeDiscriminator is null ? null : (string?)waiting[typeDiscriminator];
        var type = name is not null && GetSubTypeCustomMapping(declared).TryGetValue(name, out var found) ? found : declared;
        // Populate does not use the type's converter, while Deserialize would call this converter again.
        object target = Activator.CreateInstance(type)!;
        using (var members = waiting.CreateReader()) serializer.Populate(members, target);
        if (typeDiscriminator is not null && waiting.ContainsKey(typeDiscriminator)) ReadRest(reader, target, serializer);
        return target;
    }

    static void ReadRest(JsonReader reader, object target, JsonSerializer serializer)
    {
        var members = ((JsonObjectContract)serializer.ContractResolver.ResolveContract(target.GetType())).Properties;
        while (NextMember(reader) is { } name)
        {
            if (reader.TokenType != JsonToken.Null && members.GetClosestMatchProperty(name) is { Writable: true, Ignored: false } member)
                member.ValueProvider!.SetValue(target, serializer.Deserialize(reader, member.PropertyType));
            else reader.Skip();
        }
    }

    /// <summary>Moves to the value of the next member and returns the member's name, or null at the end of the object.</summary>
    static string? NextMember(JsonReader reader)
    {
        Advance(reader);
        if (reader.TokenType == JsonToken.EndObject) return null;
        string name = (string)reader.Value!;
        Advance(reader);
        return name;
    }

    static void Advance(JsonReader reader)
    {
        do
        {
            if (!reader.Read()) throw new JsonSerializationException($"The text ends within '{reader.Path}'.");
        } while (reader.TokenType == JsonToken.Comment);
    }
}
