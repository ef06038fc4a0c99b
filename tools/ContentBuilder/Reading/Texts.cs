using System.Text.RegularExpressions;

namespace ContentBuilder.Reading;

/// <summary>The English texts, and which of them something names.</summary>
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

    /// <summary>Marks a text as named; false when there is none.</summary>
    public bool Use(string key)
    {
        _used.Add(key);
        return English.ContainsKey(key);
    }

    /// <summary>The keys that stand in the program's own sources, like GUI0123.</summary>
    public static IEnumerable<string> InCode(string root)
    {
        string sources = Path.Combine(root, "src");
        if (!Directory.Exists(sources)) return [];
        return Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories)
            .SelectMany(path => CodeKey().Matches(File.ReadAllText(path)).Select(match => match.Groups[1].Value)).Distinct().Order(StringComparer.Ordinal);
    }

    public IEnumerable<string> Unused => English.Keys.Where(key => !_used.Contains(key));

    [GeneratedRegex("\"([A-Z]{3,4}[0-9]{3,4})\"")]
    private static partial Regex CodeKey();
}
