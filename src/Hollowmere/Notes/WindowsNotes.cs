/*
 * Shows and schedules toasts by running fixed PowerShell scripts in a separate process. Show,
 * Leave and Recall each pick a script, and Run starts it with the notes as XML in an environment
 * variable. The script parses that XML and gives the toast elements to Windows. Nothing waits for
 * PowerShell or reads its output, so a failure inside a script goes unnoticed here.
 */
using System.Text;
using System.Xml.Linq;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>The system keeps a schedule of notes itself. The shell that comes with it can write there, so the game needs no library.</summary>
sealed class WindowsNotes : NoteSystem
{
    /// <summary>
    /// The closing semicolon matters: the scripts append their first statement to Open on the same
    /// line.
    /// </summary>
    const string Notes = "HOLLOWMERE_NOTES", Open = "$notes = [xml]$env:" + Notes + ";";
    const string Game = "HOLLOWMERE_PROGRAM", Link = "hollowmere";

    /// <summary>A note carries the name that is registered for its sender.</summary>
    const string Begin = $$"""
        $key = 'HKCU:\Software\Classes\AppUserModelId\{{Name}}'
        if (!(Test-Path $key)) { [void](New-Item $key -Force); [void](New-ItemProperty $key -Name DisplayName -Value '{{Name}}') }
        [void][Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        [void][Windows.Data.Xml.Dom.XmlDocument, Windows.Data.Xml.Dom.XmlDocument, ContentType = WindowsRuntime]
        $sender = [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier('{{Name}}')
        function Read($note) { $toast = New-Object Windows.Data.Xml.Dom.XmlDocument; $toast.LoadXml($note.toast.OuterXml); return ,$toast }

        """;

    /// <summary>
    /// Read copies only the toast element, so the time attribute beside it never reaches Windows.
    /// </summary>
    const string ShowAll = Begin + Open + """
        foreach ($note in $notes.notes.note) { $sender.Show((New-Object Windows.UI.Notifications.ToastNotification (Read $note))) }
        """;

    /// <summary>Once the game has ended, a click on a note can only follow a link: one of the game's own, which starts it and says no more.</summary>
    const string Schedule = Begin + Open + $$"""
        $link = 'HKCU:\Software\Classes\{{Link}}'
        [void](New-Item "$link\shell\open\command" -Force -Value "`"$env:{{Game}}`"")
        [void](New-ItemProperty $link -Name 'URL Protocol' -Value '' -Force)
        foreach ($note in $notes.notes.note) {
            $note.toast.SetAttribute('activationType', 'protocol')
            $note.toast.SetAttribute('launch', '{{Link}}:')
            $time = [DateTimeOffset]::Parse($note.time, [Globalization.CultureInfo]::InvariantCulture)
            $sender.AddToSchedule((New-Object Windows.UI.Notifications.ScheduledToastNotification (Read $note), $time))
        }
        """;

    /// <summary>
    /// Clears both the toasts still scheduled and those already shown. It leaves out Open, since it
    /// needs no notes.
    /// </summary>
    const string Unschedule = Begin + """
        foreach ($note in @($sender.GetScheduledToastNotifications())) { $sender.RemoveFromSchedule($note) }
        [Windows.UI.Notifications.ToastNotificationManager]::History.Clear('Hollowmere')
        """;

    public override Task<bool> Show(LocalNotification note)
    {
        // The task is complete at once with false, because no click is reported back from the
        // script.
        Run(ShowAll, [note]);
        return Task.FromResult(false);
    }

    public override void Leave(IReadOnlyList<LocalNotification> notes) => Run(Schedule, notes);
    public override void Recall() => Run(Unschedule, []);

    /// <summary>
    /// EncodedCommand expects Base64 of UTF-16 text, hence Encoding.Unicode. The note texts stay
    /// out of the command, so PowerShell never parses them as code. Dispose only releases the
    /// handle; the script runs on, even after the game has ended.
    /// </summary>
    static void Run(string script, IReadOnlyList<LocalNotification> notes) => Start(
        "powershell.exe",
        ["-NoProfile", "-NonInteractive", "-EncodedCommand", Convert.ToBase64String(Encoding.Unicode.GetBytes(script))],
        (Notes, Write(notes)), (Game, Environment.ProcessPath!))?.Dispose();

    /// <summary>
    /// Builds notes/note/toast, the path that the scripts walk. The time carries its UTC offset, as
    /// in 2030-01-05T18:30:00.0000000+01:00, so the script parses the same instant. XElement
    /// escapes characters such as &amp; and &lt; in the texts.
    /// </summary>
    static string Write(IEnumerable<LocalNotification> notes) => new XElement("notes", notes.Select(static note => new XElement("note",
        new XAttribute("time", new DateTimeOffset(note.FireAt).ToString("O")),
        new XElement("toast", new XElement("visual", new XElement("binding", new XAttribute("template", "ToastGeneric"),
            new XElement("text", note.Title), new XElement("text", note.Body))))))).ToString(SaveOptions.DisableFormatting);
}
