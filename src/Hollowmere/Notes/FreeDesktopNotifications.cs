using System.Collections.Concurrent;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Shows notifications by notify-send, and after the game has ended by timers of the user's systemd. Those are files, so that they outlive
/// a log-out.
/// </summary>
sealed class FreeDesktopNotifications(string program) : NotificationSystem
{
    const string Unit = "hollowmere-note-", Services = "systemctl";

    /// <summary>How many seconds after a log-in the desktop can show the notifications that were missed.</summary>
    const int DesktopComesUp = 20;

    /// <summary>The name of the action for a click on the notification itself.</summary>
    const string Click = "default";

    /// <summary>
    /// A shell script that runs the command in its arguments, which shows a notification, and starts the game if the player clicks that.
    /// The game runs as a systemd unit of its own: when it starts, it stops the services of its notifications, and would otherwise end with
    /// them.
    /// </summary>
    const string Return =
        $"game=$1; shift; [ \"$(\"$@\")\" != {Click} ] || systemd-run --user --quiet --collect \"$game\" {DesktopNotifications.ClickedOption}";

    static readonly TimeSpan StopTimeout = TimeSpan.FromSeconds(5);

    static readonly string Units = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "systemd", "user");

    readonly ConcurrentDictionary<int, Process> _shown = [];

    /// <summary>Whether notify-send reports clicks. Older versions can't.</summary>
    readonly Lazy<bool> _hearsClicks = new(() => Answer(program, "--help").Contains("--action", StringComparison.Ordinal));

    public static FreeDesktopNotifications? Installed() => Path("notify-send") is { } found ? new(found) : null;

    public override async Task<bool> Show(NotificationBuilder note)
    {
        using var showing = Start(program, Arguments(note));
        if (showing == null) return false;
        _shown[showing.Id] = showing;
        string answer = await showing.StandardOutput.ReadToEndAsync();
        return _shown.TryRemove(showing.Id, out _) && answer.Trim() == Click;
    }

    public override void Leave(IReadOnlyList<NotificationBuilder> notes)
    {
        if (Path(Services) == null) return;
        string[] back = _hearsClicks.Value ? ["/bin/sh", "-c", Return, "sh", Environment.ProcessPath!] : [];
        Directory.CreateDirectory(Units);
        foreach (var (i, note) in notes.Index()) Write(i, note.FireAt, [.. back, program, .. Arguments(note)]);
        Start(Services, ["--user", "--quiet", "enable", "--now", .. notes.Select(static (_, i) => $"{Unit}{i}.timer")])?.Dispose();
    }

    /// <summary>Also interrupts the running notify-send processes, which makes them withdraw their notifications.</summary>
    public override void Withdraw()
    {
        string[] left = Directory.Exists(Units) ? Directory.GetFiles(Units, Unit + "*") : [];
        if (left.Length > 0)
            using (var ending = Start(Services, ["--user", "--quiet", "disable", "--now", .. left.Select(System.IO.Path.GetFileName)!]))
                ending?.WaitForExit(StopTimeout);
        Array.ForEach(left, File.Delete);
        foreach (int id in _shown.Keys)
            if (_shown.TryRemove(id, out _)) Start("kill", ["-INT", $"{id}"])?.Dispose();
    }

    /// <summary>
    /// Writes the service and the timer for one notification. Each service ends those before it, so a player who was away for long finds
    /// only the last.
    /// </summary>
    static void Write(int index, DateTime time, IEnumerable<string> command)
    {
        string path = System.IO.Path.Combine(Units, $"{Unit}{index}");
        AtomicFile.Write(path + ".service", $"""
            [Unit]
            Conflicts={string.Join(' ', Enumerable.Range(0, index).Select(static earlier => $"{Unit}{earlier}.service"))}

            [Service]
            ExecStartPre=/bin/sleep {DesktopComesUp}
            ExecStart={string.Join(' ', command.Select(Quote))}
            KillSignal=SIGINT

            """);
        AtomicFile.Write(path + ".timer", $"""
            [Timer]
            OnCalendar={time:yyyy-MM-dd HH:mm:ss}
            Persistent=true

            [Install]
            WantedBy=timers.target

            """);
    }

    static string Quote(string word) =>
        $"\"{word.Replace("\\", @"\\").Replace("\"", "\\\"").Replace("\n", "\\n").Replace("%", "%%").Replace("$", "$$")}\"";

    string[] Arguments(NotificationBuilder note) =>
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
