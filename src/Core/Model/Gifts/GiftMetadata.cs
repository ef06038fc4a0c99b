namespace Hollowmere.Models.Gifts;

/// <summary>Describes where a gift comes from, so that the feature that has given it can recognise it.</summary>
public abstract class GiftMetadata
{
    [JsonIgnore]
    public abstract string Category { get; }
}

/// <summary>Names the category whose gifts carry this metadata.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class GiftMetadataAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <summary>The serialized form of the metadata. If no class is registered for the category, the metadata is null.</summary>
[JsonConverter(typeof(GiftMetadataConverter), "Category")]
public class GiftMetadataEnvelope
{
    public virtual string? Category { get; set; }

    [JsonIgnore]
    public virtual GiftMetadata? Metadata => null;
}

public sealed class GiftMetadataEnvelope<T> : GiftMetadataEnvelope where T : GiftMetadata
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override GiftMetadata? Metadata => Data;
}

/// <summary>Reads a gift's metadata as the class registered for its category.</summary>
public sealed class GiftMetadataConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ContentEnvelopes Envelopes =
        new(typeof(GiftMetadataEnvelope), typeof(GiftMetadataEnvelope<>), "Gift", nameof(GiftMetadataConverter));

    /// <summary>To be called before gifts are read.</summary>
    public static void RegisterContent(Assembly assembly) =>
        Envelopes.Register<GiftMetadata, GiftMetadataAttribute>(assembly, attribute => attribute.Category);

    public static void Add(string category, Type envelopeType) => Envelopes.Add(category, envelopeType);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes.ByCategory;
}
