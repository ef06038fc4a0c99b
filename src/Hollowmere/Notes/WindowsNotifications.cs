using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text;
using System.Xml.Linq;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Windows itself keeps a schedule of notifications. The game writes to it by PowerShell, so it needs no library. A click on a notification
/// can only open a link, so the game registers one that starts it. The link passes nothing on, since any web page can open it.
/// </summary>
[SupportedOSPlatform("windows")]
sealed class WindowsNotifications : NotificationSystem
{
    const string Notes = "HOLLOWMERE_NOTES", Open = "$notes = [xml]$env:" + Notes + ";";
    const string Game = "HOLLOWMERE_PROGRAM", Link = "hollowmere";

    /// <summary>Registers the sender, whose name Windows shows on a notification, and the link that starts the game.</summary>
    const string Begin = $$"""
        $key = 'HKCU:\Software\Classes\AppUserModelId\{{Name}}'
        if (!(Test-Path $key)) { [void](New-Item $key -Force); [void](New-ItemProperty $key -Name DisplayName -Value '{{Name}}') }
        [void][Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        [void][Windows.Data.Xml.Dom.XmlDocument, Windows.Data.Xml.Dom.XmlDocument, ContentType = WindowsRuntime]
        $link = 'HKCU:\Software\Classes\{{Link}}'
        [void](New-Item "$link\shell\open\command" -Force -Value "`"$env:{{Game}}`" {{DesktopNotifications.ClickedOption}}")
        [void](New-ItemProperty $link -Name 'URL Protocol' -Value '' -Force)
        $sender = [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier('{{Name}}')
        function Read($note) { $toast = New-Object Windows.Data.Xml.Dom.XmlDocument; $toast.LoadXml($note.toast.OuterXml); return ,$toast }

        """;

    const string ShowAll = Begin + Open + """
        foreach ($note in $notes.notes.note) { $sender.Show((New-Object Windows.UI.Notifications.ToastNotification (Read $note))) }
        """;

    const string Schedule = Begin + Open + """
        foreach ($note in $notes.notes.note) {
            $time = [DateTimeOffset]::Parse($note.time, [Globalization.CultureInfo]::InvariantCulture)
            $sender.AddToSchedule((New-Object Windows.UI.Notifications.ScheduledToastNotification (Read $note), $time))
        }
        """;

    const string Unschedule = Begin + """
        foreach ($note in @($sender.GetScheduledToastNotifications())) { $sender.RemoveFromSchedule($note) }
        [Windows.UI.Notifications.ToastNotificationManager]::History.Clear('Hollowmere')
        """;

    const int Anybody = -1;

    ClickEvent? _clickEvent;

    /// <summary>
    /// Called when the game starts. If a game that runs already is waiting for a click on its notification, that one comes forward instead,
    /// and this returns true.
    /// </summary>
    public static bool ActivateRunningGame()
    {
        if (!EventWaitHandle.TryOpenExisting(Name, out var running)) return false;
        using (running)
        {
            // Windows lets only the program that the player has just started come to the front. This program passes that right on to the
            // running game.
            _ = AllowSetForegroundWindow(Anybody);
            return running.Set();
        }
    }

    public override async Task<bool> Show(NotificationBuilder note)
    {
        using var click = new ClickEvent();
        Interlocked.Exchange(ref _clickEvent, click)?.Dispose();
        Run(ShowAll, [note]);
        return await click.Clicked;
    }

    public override void Leave(IReadOnlyList<NotificationBuilder> notes) => Run(Schedule, notes);

    public override void Withdraw()
    {
        StopListening();
        Run(Unschedule, []);
    }

    /// <summary>
    /// Without this, a game that starts while this one is still saving would bring this one to the front, and end itself.
    /// </summary>
    public override void StopListening() => Interlocked.Exchange(ref _clickEvent, null)?.Dispose();

    static void Run(string script, IReadOnlyList<NotificationBuilder> notes) => Start(
        "powershell.exe",
        ["-NoProfile", "-NonInteractive", "-EncodedCommand", Convert.ToBase64String(Encoding.Unicode.GetBytes(script))],
        (Notes, Write(notes)), (Game, Environment.ProcessPath!))?.Dispose();

    static string Write(IEnumerable<NotificationBuilder> notes) => new XElement("notes", notes.Select(static note => new XElement("note",
        new XAttribute("time", new DateTimeOffset(note.FireAt).ToString("O")),
        new XElement("toast", new XAttribute("activationType", "protocol"), new XAttribute("launch", $"{Link}:"),
            new XElement("visual", new XElement("binding", new XAttribute("template", "ToastGeneric"),
                new XElement("text", note.Title), new XElement("text", note.Body))))))).ToString(SaveOptions.DisableFormatting);

    [DllImport("user32")]
    static extern int AllowSetForegroundWindow(int process);

    /// <summary>A named event that exists while a notification is shown. <see cref="ActivateRunningGame"/> sets it.</summary>
    sealed class ClickEvent : IDisposable
    {
        readonly EventWaitHandle _event = new(false, EventResetMode.AutoReset, Name);
        readonly TaskCompletionSource<bool> _clickedSource = new(TaskCreationOptions.RunContinuationsAsynchronously);
        readonly RegisteredWaitHandle _registration;

        public ClickEvent() => _registration = ThreadPool.RegisterWaitForSingleObject(
            _event, (_, _) => _clickedSource.TrySetResult(true), null, Timeout.Infinite, executeOnlyOnce: true);

        public Task<bool> Clicked => _clickedSource.Task;

        public void Dispose()
        {
            _registration.Unregister(null);
            _event.Dispose();
            _clickedSource.TrySetResult(false);
        }
    }
}
