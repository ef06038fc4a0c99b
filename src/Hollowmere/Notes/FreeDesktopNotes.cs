using System.Collections.Concurrent;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>By the program that free desktops have for notes; after the game by the timers of the user's own services.</summary>
sealed class FreeDesktopNotes(string program) : NoteSystem
{
    const string Unit = "hollowmere-note-", Timers = "systemd-run";

    /// <summary>The name of a click on the note itself.</summary>
    const string Click = "default";

    /// <summary>Starts the game when the note that follows was clicked.</summary>
    const string Return = $"game=$1; shift; [ \"$(\"$@\")\" = {Click} ] && exec \"$game\"";

    readonly ConcurrentDictionary<int, Process> _shown = [];

    /// <summary>Older ones show a note and know no more of it.</summary>
    readonly Lazy<bool> _hearsClicks = new(() => Answer(program, "--help").Contains("--action", StringComparison.Ordinal));

    public static FreeDesktopNotes? Installed() => Path("notify-send") is { } found ? new(found) : null;

    public override async Task<bool> Show(LocalNotification note)
    {
        using var showing = Start(program, Arguments(note));
        if (showing == null) return false;
        _shown[showing.Id] = showing;
        string answer = await showing.StandardOutput.ReadToEndAsync();
        return _shown.TryRemove(showing.Id, out _) && answer.Trim() == Click;
    }

    public override void Leave(IReadOnlyList<LocalNotification> notes)
    {
        if (Path(Timers) is not { } timers) return;
        string[] back = _hearsClicks.Value ? ["/bin/sh", "-c", Return, "sh", Environment.ProcessPath!] : [];
        foreach (var (i, note) in notes.Index())
            Start(timers, ["--user", "--quiet", "--collect", $"--unit={Unit}{i}", $"--on-calendar={note.FireAt:yyyy-MM-dd HH:mm:ss}",
                .. back, program, .. Arguments(note)])?.Dispose();
    }

    /// <summary>A program that is interrupted takes its note with it.</summary>
    public override void Recall()
    {
        if (Path(Timers) != null) Start("systemctl", ["--user", "stop", $"{Unit}*.timer"])?.Dispose();
        foreach (int id in _shown.Keys)
            if (_shown.TryRemove(id, out _)) Start("kill", ["-INT", $"{id}"])?.Dispose();
    }

    string[] Arguments(LocalNotification note) =>
        [$"--app-name={Name}", .. _hearsClicks.Value ? [$"--action={Click}={Name}"] : Array.Empty<string>(), "--", note.Title, note.Body];

    static string Answer(string program, string question)
    {
        using var answering = Start(program, [question]);
        return answering?.StandardOutput.ReadToEnd() ?? "";
    }

    static string? Path(string program) =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(System.IO.Path.PathSeparator).Where(System.IO.Path.IsPathRooted)
            .Select(folder => System.IO.Path.Combine(folder, program)).FirstOrDefault(File.Exists);
}
