namespace Hollowmere;

/// <summary>The databases that the build makes of the content, beside every test program that uses them.</summary>
static class BuiltContent
{
    public static string Definitions { get; } = Path.Combine(AppContext.BaseDirectory, "content/built/data.sqlite");
    public static string Server { get; } = Path.Combine(AppContext.BaseDirectory, "content/built/server.sqlite");
}
