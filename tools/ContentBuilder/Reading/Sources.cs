namespace ContentBuilder.Reading;

/// <summary>The files besides the tables that name texts and art: the code and its templates.</summary>
static class Sources
{
    public static IEnumerable<string> Of(string root) => Below(root, "src", "*.cs").Concat(Below(root, "content", "*.xml"));

    static IEnumerable<string> Below(string root, string folder, string pattern) => Directory.Exists(Path.Combine(root, folder))
        ? Directory.EnumerateFiles(Path.Combine(root, folder), pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : [];
}
