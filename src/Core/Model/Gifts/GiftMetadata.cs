namespace Hollowmere.Models.Gifts;

/// <summary>What a gift is for: the feature that gave it finds its place by this.</summary>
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

/// <summary>Metadata on the wire. A category without a class leaves it empty.</summary>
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
