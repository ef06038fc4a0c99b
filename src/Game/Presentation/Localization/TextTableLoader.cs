using System.Text;

namespace Corvane.Common.Localization;

/// <summary>
/// Reads the game's own files: "en.csv", and "en-tables.csv" if it exists. The first line is a heading. Each other line holds a key and its
/// text; further columns are for translators. Comments begin with #.
/// </summary>
public sealed class TextTableLoader : DictionaryLoaderBase
{
    public override Dictionary<string, string> LoadDictionary(string path)
    {
        var texts = new Dictionary<string, string>();
        ReadInto(texts, LoadTextAsset(path + ".csv"));
        if (HasTextAsset(path + "-tables.csv")) ReadInto(texts, LoadTextAsset(path + "-tables.csv"));
        return texts;
    }

    static void ReadInto(Dictionary<string, string> texts, string[] lines)
    {
        var cell = new StringBuilder();
        foreach (string line in lines.Where(static line => line.Length > 0 && line[0] != '#').Skip(1))
        {
            int next = CsvLine.ReadCell(line, 0, cell);
            string key = cell.ToString();
            if (next >= line.Length) continue;
            CsvLine.ReadCell(line, next, cell);
            if (cell.Length > 0) texts[key] = cell.ToString();
        }
    }
}
