using System.Reflection;

namespace Engine.Tests;

/// <summary>A content folder that lasts as long as its test, with a game that reads it.</summary>
sealed class ContentFolder : IDisposable
{
    /// <summary>The content of the real game.</summary>
    public static string Real { get; } = typeof(ContentFolder).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(attribute => attribute.Key == "Content").Value!;

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;

    public string Path => System.IO.Path.Combine(_folder, "content");
    public List<string> Problems { get; } = [];
    public HeadlessGame Game { get; }

    public ContentFolder(params (string File, string Text)[] files)
    {
        Directory.CreateDirectory(Path);
        foreach (var (file, text) in files) Write(file, text);
        Game = Headless.Start(Path);
        Host.Problem = (text, _) => Problems.Add(text);
    }

    /// <summary>Adds one of the game's fonts, for tests that show text.</summary>
    public ContentFolder WithFont()
    {
        const string file = "Nunito_700Bold.ttf";
        Write("fonts/Text.xml", $"<Font file='{file}' />");
        File.Copy(System.IO.Path.Combine(Real, "fonts", file), System.IO.Path.Combine(Path, "fonts", file));
        return this;
    }

    public void Write(string file, string text)
    {
        string path = System.IO.Path.Combine(Path, file);
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        AtomicFile.Write(path, text);
    }

    public void Dispose()
    {
        Game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
