using System.ComponentModel;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>Shows notifications on one kind of desktop, during and after the game, by programs that come with the desktop.</summary>
abstract class NotificationSystem
{
    protected const string Name = "Hollowmere";

    public static NotificationSystem? Find() =>
        OperatingSystem.IsWindows() ? new WindowsNotifications()
        : OperatingSystem.IsMacOS() ? new MacNotifications()
        : FreeDesktopNotifications.Installed();

    /// <summary>Shows a notification until it is clicked or gone. Returns true for a click, if the system reports it.</summary>
    public abstract Task<bool> Show(NotificationBuilder note);

    /// <summary>Hands notifications to the system's own timers when the game ends.</summary>
    public abstract void Leave(IReadOnlyList<NotificationBuilder> notes);

    /// <summary>Withdraws the notifications that an earlier run has left to the system, and those that are shown.</summary>
    public abstract void Withdraw();

    /// <summary>Stops waiting for clicks. Notifications that are shown stay.</summary>
    public virtual void StopListening() { }

    /// <summary>Starts a program. Returns null if that fails: a missing reminder is no reason to disturb the player.</summary>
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
