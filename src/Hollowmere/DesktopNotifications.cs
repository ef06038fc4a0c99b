using System.ComponentModel;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Notes on the desktop, by the program that free desktops have for them. They come while the game's window waits somewhere.
/// </summary>
sealed class DesktopNotifications(string program) : ILocalNotifications
{
    readonly List<Timer> _waiting = [];

    public bool AreEnabled => true;

    /// <summary>None on a machine without that program.</summary>
    public static DesktopNotifications? Find() =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Where(Path.IsPathRooted)
            .Select(static folder => Path.Combine(folder, "notify-send")).FirstOrDefault(File.Exists) is { } found ? new(found) : null;

    public void AskForPermission() { }
    public NotificationInfo? TakeClicked() => null;

    public void Schedule(LocalNotification notification)
    {
        var wait = notification.FireAt - Clock.Utc.ToLocalTime();
        if (wait > TimeSpan.Zero && wait < TimeSpan.FromDays(30))
            _waiting.Add(new Timer(_ => Show(notification), null, wait, Timeout.InfiniteTimeSpan));
    }

    public void CancelAll()
    {
        foreach (var timer in _waiting) timer.Dispose();
        _waiting.Clear();
    }

    void Show(LocalNotification notification)
    {
        try
        {
            Process.Start(program, ["--app-name=Hollowmere", "--", notification.Title, notification.Body]).Dispose();
        }
        catch (Win32Exception)
        {
            // A reminder that cannot be shown is not missed.
        }
    }
}
