using System.Globalization;
using Hollowmere.Models;

namespace Definitions;

/// <summary>Splits the columns that hold lists.</summary>
public static class DefinitionUtils
{
    public static string[] ParseStrings(string? source, char separator) => string.IsNullOrEmpty(source) ? [] : source.Split(separator);

    /// <summary>Pairs ids and amounts by their place.</summary>
    public static List<Article> ParseArticles(int[] articleIds, int[] articleAmounts) =>
        [.. articleIds.Select((id, index) => new Article(id, articleAmounts[index]))];

    public static int[] ParseInts(string? source, char separator)
    {
        try
        {
            return Array.ConvertAll(ParseStrings(source, separator), piece => int.Parse(piece, CultureInfo.InvariantCulture));
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            throw new Exception($"Parsing ints failed! Source: [{source}].", error);
        }
    }
}
