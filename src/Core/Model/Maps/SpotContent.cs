namespace Hollowmere.Models.Maps;

/// <summary>What a spot holds: each feature that puts spots on maps has its own.</summary>
public abstract class SpotContent;

/// <summary>Names a category of spots that hold this content.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false, AllowMultiple = true)]
public sealed class SpotContentAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <summary>A spot's content on the wire. A category without a content class leaves it empty.</summary>
[JsonConverter(typeof(SpotContentConverter), "Category")]
public class SpotContentEnvelope
{
    public virtual string? Category { get; set; }

    [JsonIgnore]
    public virtual SpotContent? Content => null;
}

public sealed class SpotContentEnvelope<T> : SpotContentEnvelope where T : SpotContent
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override SpotContent? Content => Data;
}

/// <summary>Reads a spot's content as the class registered for its category.</summary>
public sealed class SpotContentConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ContentEnvelopes Envelopes =
        new(typeof(SpotContentEnvelope), typeof(SpotContentEnvelope<>), "Spot", nameof(SpotContentConverter));

    /// <summary>To be called before maps are read.</summary>
    public static void RegisterContent(Assembly assembly) =>
        Envelopes.Register<SpotContent, SpotContentAttribute>(assembly, attribute => attribute.Category);

    public static void Add(string category, Type envelopeType) => Envelopes.Add(category, envelopeType);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes.ByCategory;
}
