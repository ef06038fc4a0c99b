namespace Definitions;

/// <summary>Splits the columns that hold lists.</summary>
public static class DefinitionUtils
{
    public static string[] ParseStrings(string? source, char separator) => string.IsNullOrEmpty(source) ? [] : source.Split(separator);

    /// <summary>Combines the ids and amounts at the same index.</summary>
    public static List<Article> ParseArticles(int[] articleIds, int[] articleAmounts) =>
        [.. articleIds.Select((id, index) => new Article(id, articleAmounts[index]))];

    /// <summary>Parses texts of the form <c>type;value</c>. Those without a value are skipped.</summary>
    public static List<JobRequirementData> ParseJobRequirements(string[] requirementsPairs) =>
        [.. requirementsPairs.Where(pair => pair.Contains(';')).Select(ParseJobRequirement)];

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

    static JobRequirementData ParseJobRequirement(string pair)
    {
        string[] pieces = pair.Split(';');
        if (!int.TryParse(pieces[1], CultureInfo.InvariantCulture, out int value)) throw new Exception("Value was not of type int!");
        return new JobRequirementData { Type = pieces[0], Value = value };
    }
}
