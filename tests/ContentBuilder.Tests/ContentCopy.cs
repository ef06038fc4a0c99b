using System.Reflection;

namespace ContentBuilder.Tests;

/// <summary>The game's own content in a folder that a test may spoil. Pictures and sounds count by their names alone, so they are empty there.</summary>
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

    /// <summary>What the build says when one place of one file is written differently, and the line of that place.</summary>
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
