using System.Reflection;

namespace ContentBuilder.Tests;

/// <summary>
/// A copy of the game's content in which a test may make mistakes. Pictures and sounds are empty files there, since only their names
/// matter.
/// </summary>
public sealed class ContentCopy : IDisposable
{
    public static readonly string Original = typeof(ContentCopy).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(attribute => attribute.Key == "Content").Value!;
    static readonly string[] Texts = [".csv", ".sql", ".json", ".model"];

    public string Root { get; } = Directory.CreateTempSubdirectory("content-").FullName;

    public ContentCopy()
    {
        foreach (string path in Directory.EnumerateFiles(Original, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(Root, "content", Path.GetRelativePath(Original, path));
            if (copy.Contains("/built/")) continue;
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if (Texts.Contains(Path.GetExtension(path))) File.Copy(path, copy);
            else File.Create(copy).Dispose();
        }
    }

    /// <summary>Returns what the build reports if a text in one file is replaced with another, and the line of that text.</summary>
    public (string Said, int Line) Spoil(string file, string right, string wrong)
    {
        string path = Path.Combine(Root, "content", file), before = File.ReadAllText(path);
        int place = before.IndexOf(right, StringComparison.Ordinal);
        Assert.True(place >= 0, $"{file} no longer holds \"{right}\"");
        File.WriteAllText(path, before[..place] + wrong + before[(place + right.Length)..]);
        try
        {
            return (Build(), 1 + before.AsSpan(0, place).Count('\n'));
        }
        finally
        {
            File.WriteAllText(path, before);
        }
    }

    public string Build()
    {
        var build = new ContentBuild(Root);
        build.Write();
        var said = new StringWriter();
        build.Report.Print(said);
        return said.ToString();
    }

    public void Dispose() => Directory.Delete(Root, recursive: true);
}
