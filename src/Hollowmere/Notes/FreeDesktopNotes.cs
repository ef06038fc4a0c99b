using Hollowmere.Services;

namespace Hollowmere;

/// <summary>By the program that free desktops have for notes; after the game by the timers of the user's own services.</summary>
sealed class FreeDesktopNotes(string program) : NoteSystem
{
    const string Unit = "hollowmere-note-", Timers = "systemd-run";

    public static FreeDesktopNotes? Installed() => Path("notify-send") is { } found ? new(found) : null;

    public override void Show(LocalNotification note) => Start(program, Arguments(note))?.Dispose();

    public override void Leave(IReadOnlyList<LocalNotification> notes)
    {
        if (Path(Timers) is not { } timers) return;
        foreach (var (i, note) in notes.Index())
            Start(timers, ["--user", "--quiet", "--collect", $"--unit={Unit}{i}", $"--on-calendar={note.FireAt:yyyy-MM-dd HH:mm:ss}",
                program, .. Arguments(note)])?.Dispose();
    }

    public override void Recall()
    {
        if (Path(Timers) != null) Start("systemctl", ["--user", "stop", $"{Unit}*.timer"])?.Dispose();
    }

    static string[] Arguments(LocalNotification note) => [$"--app-name={Name}", "--", note.Title, note.Body];

    static string? Path(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(System.IO.Path.PathSeparator).Where(System.IO.Path.IsPathRooted)
            .Select(folder => System.IO.Path.Combine(folder, program)).FirstOrDefault(File.Exists);
}
