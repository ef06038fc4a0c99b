/*
 * Runs osascript to show a notification while the game is open, and hands later ones to launchd as
 * property lists in the user's LaunchAgents folder. Leave writes and loads one agent per
 * notification; Withdraw finds those files again by their label prefix. The labels count from 0 in
 * every Leave, so an earlier set has to be withdrawn first.
 */
using System.Xml.Linq;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Shows notifications by AppleScript, and after the game has ended by launch agents of the user, each of which removes itself when it has
/// run.
/// </summary>
sealed class MacNotifications : NotificationSystem
{
    const string Label = "hollowmere.note.";
    const string Script = "on run {title, body}\ndisplay notification body with title title\nend run";
    /// <summary>
    /// The shell's $1 to $5 are the script, title, body, plist path and label that Leave passes
    /// after "sh". Removing the job comes last because it ends the job this shell runs in.
    /// </summary>
    const string Once = "osascript -e \"$1\" \"$2\" \"$3\"; rm -f \"$4\"; launchctl remove \"$5\"";

    static readonly string Agents =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "Library", "LaunchAgents");

    public override Task<bool> Show(NotificationBuilder note)
    {
        // Title and body travel as arguments, so quotes in them cannot break the AppleScript.
        Start("osascript", ["-e", Script, note.Title, note.Body])?.Dispose();
        return Task.FromResult(false);
    }

    public override void Leave(IReadOnlyList<NotificationBuilder> notes)
    {
        Directory.CreateDirectory(Agents);
        foreach (var (i, note) in notes.Index())
        {
            string label = $"{Label}{i}", path = Path.Combine(Agents, label + ".plist");
            Agent(label, note.FireAt, ["/bin/sh", "-c", Once, "sh", Script, note.Title, note.Body, path, label]).Save(path);
            Start("launchctl", ["load", path])?.Dispose();
        }
    }

    public override void Withdraw()
    {
        if (!Directory.Exists(Agents)) return;
        foreach (string path in Directory.GetFiles(Agents, Label + "*.plist"))
        {
            // launchctl reads the plist to know what to unload, so the file must outlast it.
            using (var unloading = Start("launchctl", ["unload", path])) unloading?.WaitForExit();
            File.Delete(path);
        }
    }

    /// <summary>
    /// The calendar entry has no year or seconds: 18:30:45 fires at 18:30, and would recur yearly
    /// if the agent did not remove itself.
    /// </summary>
    static XDocument Agent(string label, DateTime time, IEnumerable<string> command) => new(
        new XDocumentType("plist", "-//Apple//DTD PLIST 1.0//EN", "http://www.apple.com/DTDs/PropertyList-1.0.dtd", null),
        new XElement("plist", new XAttribute("version", "1.0"), new XElement("dict",
            new XElement("key", "Label"), new XElement("string", label),
            new XElement("key", "ProgramArguments"), new XElement("array", command.Select(static word => new XElement("string", word))),
            new XElement("key", "StartCalendarInterval"), new XElement("dict",
                Number("Month", time.Month), Number("Day", time.Day), Number("Hour", time.Hour), Number("Minute", time.Minute)))));

    static XElement[] Number(string key, int value) => [new("key", key), new("integer", value)];
}
