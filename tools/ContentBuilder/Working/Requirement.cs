using System.Globalization;
using ContentBuilder.Reading;

namespace ContentBuilder.Working;

/// <summary>What a train must have to be sent somewhere.</summary>
sealed record Requirement(string Type, int Value)
{
    public static readonly string[] Types =
        ["power", "rarity", "era", "specific_train_id", "region", "relative_region", "content_category", "event", "last_regions"];

    static readonly Dictionary<string, string> Named = new() { ["specific_train_id"] = "train", ["event"] = "event" };

    /// <summary>Reads "power 20" and "event @harvest".</summary>
    public static Requirement Read(string text, Tables tables, Place place, Report report)
    {
        string[] words = text.Split(' ');
        if (words is [_, ['@', ..]] && Named.TryGetValue(words[0], out string? table))
            return new(words[0], tables.Id(table, words[1], place));
        if (!Types.Contains(words[0])) report.Error(place, $"a train cannot be asked for \"{words[0]}\"{Nearest.Hint(words[0], Types)}");
        if (!int.TryParse(words[^1], NumberStyles.None, CultureInfo.InvariantCulture, out int value) || value == 0)
            report.Error(place, $"\"{text}\" needs a number from 1: write it like power 20");
        return new(words[0], value);
    }
}
