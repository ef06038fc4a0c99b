using System.Text;

namespace Corvane.Common.Localization;

/// <summary>
/// The texts of one language: the files "en.csv" and "en-tables.csv" of the text folders. A line holds a key and its text,
/// remarks begin with #; what else a line holds is for translators.
/// </summary>
static class LanguageFile
{
    const string Ending = ".csv";
    const string TablesEnding = "-tables.csv";

    public static IEnumerable<string> Locales(IEnumerable<string> folders) =>
        folders.Where(Directory.Exists).SelectMany(folder => Directory.GetFiles(folder, "*" + Ending))
            .Where(path => !path.EndsWith(TablesEnding, StringComparison.Ordinal))
            .Select(path => Path.GetFileNameWithoutExtension(path))
            .Order(StringComparer.Ordinal);

    public static Dictionary<string, string> Read(IEnumerable<string> folders, string locale)
    {
        var texts = new Dictionary<string, string>();
        foreach (string path in folders.SelectMany(folder => new[] { Path.Combine(folder, locale + Ending), Path.Combine(folder, locale + TablesEnding) }))
        {
            if (File.Exists(path)) ReadInto(texts, path);
        }
        return texts;
    }

    static void ReadInto(Dictionary<string, string> texts, string path)
    {
        var cell = new StringBuilder();
        foreach (string line in File.ReadLines(path).Where(line => line.Length > 0 && line[0] != '#').Skip(1))
        {
            int next = ReadCell(line, 0, cell);
            string key = cell.ToString();
            if (next >= line.Length) continue;
            ReadCell(line, next, cell);
            if (cell.Length > 0) texts[key] = cell.ToString();
        }
    }

    /// <summary>Gives the start of the next cell.</summary>
    static int ReadCell(string line, int at, StringBuilder cell)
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
