using System.ComponentModel;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>How one kind of desktop shows notes, now and after the game has ended. Each has programs for that.</summary>
abstract class NoteSystem
{
    protected const string Name = "Hollowmere";

    public static NoteSystem? Find() =>
        OperatingSystem.IsWindows() ? new WindowsNotes()
        : OperatingSystem.IsMacOS() ? new MacNotes()
        : FreeDesktopNotes.Installed();

    /// <summary>Ends when the player has clicked it, or never will; true for a click, where the system tells of it.</summary>
    public abstract Task<bool> Show(LocalNotification note);

    /// <summary>The game ends: the system's own timers show them.</summary>
    public abstract void Leave(IReadOnlyList<LocalNotification> notes);

    /// <summary>Takes back what an earlier run has left, and what is shown.</summary>
    public abstract void Recall();

    /// <summary>What is shown stays, but its click is no longer waited for.</summary>
    public virtual void StopListening() { }

    /// <summary>A reminder that cannot be shown is not missed: nothing here ever fails.</summary>
    protected static Process? Start(string program, IEnumerable<string> arguments, params (string Name, string Value)[] environment)
    {
        var start = new ProcessStartInfo(program, arguments)
        {
            UseShellExecute = false, CreateNoWindow = true, RedirectStandardError = true, RedirectStandardOutput = true,
        };
        foreach (var (name, value) in environment) start.Environment[name] = value;
        try
        {
            return Process.Start(start);
        }
        catch (Win32Exception)
        {
            return null;
        }
    }
}
