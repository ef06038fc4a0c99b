using System.Reflection;
using Hollowmere.Backend;
using Newtonsoft.Json;

namespace Hollowmere.Models.Leaderboards;

/// <summary>What a board of a certain category carries beside its rows.</summary>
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
    const string LogTag = "LeaderboardContentConverter";

    static readonly Dictionary<string, Type> Envelopes = [];

    /// <summary>To be called before boards are read.</summary>
    public static void RegisterContent(Assembly assembly)
    {
        foreach (var type in assembly.GetClassesAssignableTo<LeaderboardContent>())
        {
            if (type.GetCustomAttribute<LeaderboardContentAttribute>() is { } attribute)
                Add(attribute.Category, typeof(LeaderboardContentEnvelope<>).MakeGenericType(type));
            else
                Log.Error($"Leaderboard content envelope '{type}' is missing {nameof(LeaderboardContentAttribute)}!", LogTag);
        }
    }

    public static void Add(string category, Type envelopeType)
    {
        if (envelopeType.IsAssignableTo(typeof(LeaderboardContentEnvelope))) Envelopes[category] = envelopeType;
        else Log.Warning($"Trying to add wrong type! {envelopeType.FullName}", LogTag);
    }

    public override IReadOnlyDictionary<string, Type> GetSubTypeCustomMapping(Type type) => Envelopes;
}
