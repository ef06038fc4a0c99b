namespace ContentBuilder.Reading;

/// <summary>The English texts, and which of them something names.</summary>
sealed class Texts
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

    public IEnumerable<string> Unused => English.Keys.Where(key => !_used.Contains(key));
}
