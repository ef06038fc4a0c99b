using System.Text.RegularExpressions;

namespace ContentBuilder.Reading;

/// <summary>The English texts, and which of them are in use.</summary>
sealed partial class Texts
{
    readonly HashSet<string> _used = [];

    public Dictionary<string, WrittenRow> English { get; } = [];

    public Texts(string root, Report report)
    {
        foreach (string path in Directory.GetFiles(Path.Combine(root, "content/text"), "en*.csv").Order(StringComparer.Ordinal))
            foreach (var row in CsvFile.Read(root, path, report))
                if (!English.TryAdd(row["key"], row))
                    report.Error(row.At("key"), $"{row["key"]} has a text already, in {English[row["key"]].At()}");
    }

    /// <summary>Marks a text as used. Returns false if there is none.</summary>
    public bool Use(string key)
    {
        _used.Add(key);
        return English.ContainsKey(key);
    }

    /// <summary>
    /// Returns the keys that the code and its templates name: those like GUI0123, and those like hud.map if other texts begin with the same
    /// word.
    /// </summary>
    public IEnumerable<(string Key, Place Place)> Named(string root)
    {
        var families = English.Keys.Where(key => key.Contains('.')).Select(key => key.Split('.')[0]).ToHashSet();
        return from path in Sources.Of(root)
               from line in File.ReadLines(path).Index()
               from Match match in Key().Matches(line.Item)
               where !match.Groups["family"].Success || families.Contains(match.Groups["family"].Value)
               select (match.Value, new Place(Path.GetRelativePath(root, path).Replace('\\', '/'), line.Index + 1, match.Index + 1));
    }

    public IEnumerable<string> Unused => English.Keys.Where(key => !_used.Contains(key));

    /// <summary>Matches the key of a text, but no colours and names of files that look like one.</summary>
    [GeneratedRegex("""(?<=")(?![A-F0-9]{6}"|[A-F0-9]{8}")([A-Z]{3,4}[0-9]{3,4}|(?<family>[a-z_]+)(\.\w+)+(?<!\.(csv|json|log|png|profile|sqlite|txt|xml)))(?=")""")]
    private static partial Regex Key();
}
