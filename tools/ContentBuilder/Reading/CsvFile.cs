/*
 * Turns the lines of a table file into rows that know their file, line and columns. Read skips
 * blank lines and comments, keeps the first remaining line as header and pairs its names with the
 * cells that Split finds in each later line. Mistakes go to the report and reading goes on.
 */
using System.Text;

namespace ContentBuilder.Reading;

/// <summary>
/// Reads tables with one row in each line, and commas between the cells. Lines that begin with # are comments; the first other line names
/// the columns.
/// </summary>
static class CsvFile
{
    /// <summary>
    /// Runs only while the result is enumerated: errors are reported then, and again with each new
    /// enumeration.
    /// </summary>
    public static IEnumerable<WrittenRow> Read(string root, string path, Report report)
    {
        string name = Path.GetRelativePath(root, path).Replace('\\', '/');
        List<(string Text, int Column)>? header = null;
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            // Counts skipped lines too, so that reported places match the file.
            number++;
            if (string.IsNullOrWhiteSpace(line) || line[0] == '#') continue;
            var cells = Split(line);
            if (header == null)
            {
                header = cells;
                foreach (var twice in cells.GroupBy(cell => cell.Text).Where(same => same.Count() > 1))
                    report.Error(new(name, number, twice.Last().Column), $"two columns are called \"{twice.Key}\"");
                continue;
            }
            if (cells.Count != header.Count)
                report.Error(new(name, number), $"this row has {cells.Count} cells, the table has {header.Count} columns");
            // DistinctBy keeps the first of two equal column names, on which ToDictionary would
            // throw. Zip drops surplus cells, and missing ones have no entry.
            yield return new(
                new(name, number),
                header.Zip(cells).DistinctBy(pair => pair.First.Text).ToDictionary(pair => pair.First.Text, pair => pair.Second));
        }
    }

    static List<(string Text, int Column)> Split(string line)
    {
        var cells = new List<(string, int)>();
        var text = new StringBuilder();
        // The end of the line is included, so that an empty last cell can be read.
        for (int at = 0; at <= line.Length;)
        {
            int column = at + 1;
            at = CsvLine.ReadCell(line, at, text);
            cells.Add((text.ToString(), column));
        }
        return cells;
    }
}
