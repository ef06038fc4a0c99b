using System.Text;

namespace Engine;

/// <summary>Reads a line of a CSV table: cells between commas, in quotes if they contain one. The content builder uses it, too.</summary>
public static class CsvLine
{
    /// <summary>Reads a cell, and returns where the next one starts; that is beyond the line's length if this cell was the last.</summary>
    public static int ReadCell(string line, int at, StringBuilder cell)
    {
        cell.Clear();
        bool quoted = false;
        for (; at < line.Length && (quoted || line[at] != ','); at++)
        {
            if (line[at] != '"') cell.Append(line[at]);
            else if (quoted && at + 1 < line.Length && line[at + 1] == '"') cell.Append(line[at++]);
            else quoted = !quoted;
        }
        return at + 1;
    }
}
