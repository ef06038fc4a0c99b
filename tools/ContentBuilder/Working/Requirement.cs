using System.Globalization;

namespace ContentBuilder.Working;

/// <summary>What a train must have to be sent somewhere.</summary>
sealed record Requirement(string Type, int Value)
{
    public static readonly string[] Types =
        ["power", "rarity", "era", "specific_train_id", "region", "relative_region", "content_category", "event", "last_regions"];

    /// <summary>Reads "power 20". What is no number becomes 0, which no requirement may have.</summary>
    public static Requirement Read(string text) =>
        new(text.Split(' ')[0], int.TryParse(text.Split(' ')[^1], NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : 0);
}
