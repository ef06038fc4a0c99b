namespace Corvane.SQLite;

/// <summary>A row of a shipped database.</summary>
public abstract class SQLiteTable
{
    protected static string[] ParseStrings(string? source, char separator) => DefinitionUtils.ParseStrings(source, separator);

    protected static int[] ParseInts(string? source, char separator)
    {
        try
        {
            return DefinitionUtils.ParseInts(source, separator);
        }
        catch (Exception error)
        {
            throw new Exception($"Parsing IDs failed! Source: [{source}].", error);
        }
    }
}
