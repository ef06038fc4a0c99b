using System.Globalization;

namespace Definitions;

/// <summary>Splits the columns that hold lists.</summary>
public static class DefinitionUtils
{
    public static string[] ParseStrings(string? source, char separator) => string.IsNullOrEmpty(source) ? [] : source.Split(separator);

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
