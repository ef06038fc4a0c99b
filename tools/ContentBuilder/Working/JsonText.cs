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

    /// <summary>Returns the JSON for two colours from top to bottom, like <c>FFF0CC;FFD966</c>; null for another kind or text.</summary>
    public static string? Shade(string kind, string text)
    {
        if (text.Split(';') is not [{ Length: 6 }, { Length: 6 }] words) return null;
        Colour[] colours = Array.ConvertAll(words, Colour.Read);
        return kind switch
        {
            "GradientData" => Write(new Gradient(colours[0], colours[1])),
            "FourWayGradientData" => Write(new FourWayGradient(colours[0], colours[0], colours[1], colours[1])),
            _ => null,
        };
    }

    /// <summary>Returns why a JSON text is not of a kind; null if it is.</summary>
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

    /// <summary>Returns a message in words for people who write tables, not programs.</summary>
    static string Plain(string message)
    {
        if (message.Contains(" could not be mapped")) return $"{message.Split('\'')[1]} does not belong there";
        if (message.Contains("missing required")) return $"it lacks {message.Split("including: ")[^1]}";
        return message.Split(" Path:")[0];
    }

    sealed record Colour([property: JsonPropertyName("r")] double R, [property: JsonPropertyName("g")] double G,
        [property: JsonPropertyName("b")] double B, [property: JsonPropertyName("a")] double A)
    {
        public static Colour Read(string hex)
        {
            double[] parts = [.. Convert.FromHexString(hex).Select(static part => Math.Round(part / 255.0, 4))];
            return new(parts[0], parts[1], parts[2], 1);
        }
    }

    sealed record Gradient(Colour From, Colour To);

    sealed record FourWayGradient(Colour TopLeft, Colour TopRight, Colour BottomLeft, Colour BottomRight);

    sealed record TabInfo(TabPage[] Info);

    sealed record TabPage(string Tab, int Id);

    sealed record OfferMetadata(
        int SpecificTrainId = 0, int UnlockedMilestoneId = 0, int UnlockedDestinationId = 0, bool IsRewardPass = false,
        int[]? BoostedDestinationIds = null);
}
