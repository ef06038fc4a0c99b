using System.Reflection;
using Newtonsoft.Json;

namespace Hollowmere.Presentation;

/// <summary>Names the category of pages that hold this content.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class PageContentAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

/// <summary>A page's content in a file. A category without a content class leaves it empty.</summary>
[JsonConverter(typeof(PageContentConverter), nameof(Category))]
public class PageContentEnvelope
{
    public string? Category { get; set; }

    [JsonIgnore]
    public virtual PageContent? Content => null;
}

public sealed class PageContentEnvelope<T> : PageContentEnvelope where T : PageContent
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override PageContent? Content => Data;
}

/// <summary>Reads a page's content as the class registered for its category.</summary>
public sealed class PageContentConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ContentEnvelopes Envelopes =
        new(typeof(PageContentEnvelope), typeof(PageContentEnvelope<>), "Page", nameof(PageContentConverter));

    public static void RegisterContent(Assembly assembly) =>
        Envelopes.Register<PageContent, PageContentAttribute>(assembly, static attribute => attribute.Category);

    public static void Add(string category, Type envelopeType) => Envelopes.Add(category, envelopeType);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes.ByCategory;
}
