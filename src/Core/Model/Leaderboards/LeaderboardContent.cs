namespace Hollowmere.Models.Leaderboards;

/// <summary>The additional data that leaderboards of a certain category have beside their rows.</summary>
public abstract class LeaderboardContent;

/// <summary>Names the category whose boards carry this content.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class LeaderboardContentAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}

[JsonConverter(typeof(LeaderboardContentConverter), "Category")]
public class LeaderboardContentEnvelope
{
    public string? Category { get; set; }

    [JsonIgnore]
    public virtual LeaderboardContent? Content => null;
}

public sealed class LeaderboardContentEnvelope<T> : LeaderboardContentEnvelope where T : LeaderboardContent
{
    public T? Data { get; set; }

    [JsonIgnore]
    public override LeaderboardContent? Content => Data;
}

/// <summary>Reads the content of a board as the class registered for its category.</summary>
public sealed class LeaderboardContentConverter(string? typeDiscriminator = null) : SubTypeConverter(typeDiscriminator)
{
    static readonly ContentEnvelopes Envelopes =
        new(typeof(LeaderboardContentEnvelope), typeof(LeaderboardContentEnvelope<>), "Leaderboard", nameof(LeaderboardContentConverter));

    /// <summary>To be called before boards are read.</summary>
    public static void RegisterContent(Assembly assembly) =>
        Envelopes.Register<LeaderboardContent, LeaderboardContentAttribute>(assembly, attribute => attribute.Category);

    public static void Add(string category, Type envelopeType) => Envelopes.Add(category, envelopeType);

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes.ByCategory;
}
