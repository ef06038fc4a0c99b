using System.Text.Json;
using System.Text.Json.Serialization;

namespace ContentBuilder.Working;

/// <summary>Writes and reads the JSON cells as the game knows them: a member too many or too few is a mistake.</summary>
static class JsonText
{
    static readonly JsonSerializerOptions Strict = new()
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
    };

    static readonly Dictionary<string, Type> Shapes = new()
    {
        ["Reward"] = typeof(Reward),
        ["Article"] = typeof(Amount),
        ["[Article]"] = typeof(Amount[]),
        ["[Requirement]"] = typeof(Requirement[]),
        ["GradientData"] = typeof(Gradient),
        ["FourWayGradientData"] = typeof(FourWayGradient),
        ["TabInfoData"] = typeof(TabInfo),
        ["SpecialOfferMetadata"] = typeof(OfferMetadata),
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Strict);

    public static T Read<T>(string json) => JsonSerializer.Deserialize<T>(json, Strict)!;

    /// <summary>What keeps a text from being of a kind; null when it is.</summary>
    public static string? Fault(string kind, string json)
    {
        try
        {
            JsonSerializer.Deserialize(json, Shapes.GetValueOrDefault(kind, typeof(JsonElement)), Strict);
            return null;
        }
        catch (JsonException error)
        {
            return Plain(error.Message);
        }
    }

    /// <summary>The same in words for people who write tables, not programs.</summary>
    static string Plain(string message)
    {
        if (message.Contains(" could not be mapped")) return $"{message.Split('\'')[1]} does not belong there";
        if (message.Contains("missing required")) return $"it lacks {message.Split("including: ")[^1]}";
        return message.Split(" Path:")[0];
    }

    sealed record Colour([property: JsonPropertyName("r")] double R, [property: JsonPropertyName("g")] double G,
        [property: JsonPropertyName("b")] double B, [property: JsonPropertyName("a")] double A);

    sealed record Gradient(Colour From, Colour To);

    sealed record FourWayGradient(Colour TopLeft, Colour TopRight, Colour BottomLeft, Colour BottomRight);

    sealed record TabInfo(TabPage[] Info);

    sealed record TabPage(string Tab, int Id);

    sealed record OfferMetadata(int SpecificTrainId = 0, int UnlockedMilestoneId = 0, int UnlockedDestinationId = 0, bool IsRewardPass = false,
        int[]? BoostedDestinationIds = null);
}
