using System.ComponentModel;
using System.Diagnostics;
using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Notes on the desktop, by the program that free desktops have for them. They come while the game's window waits somewhere.
/// </summary>
sealed class DesktopNotifications : ILocalNotifications
{
    /// <summary>A timer of its own for each would wait on while the machine sleeps, and come too late.</summary>
    static readonly TimeSpan Period = TimeSpan.FromSeconds(5);

    readonly List<LocalNotification> _waiting = [];
    readonly string _program;
    readonly Timer _watch;

    DesktopNotifications(string program) => (_program, _watch) = (program, new(_ => ShowDue()));

    public bool AreEnabled => true;

    /// <summary>None on a machine without that program.</summary>
    public static DesktopNotifications? Find() =>
        (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator).Where(Path.IsPathRooted)
            .Select(static folder => Path.Combine(folder, "notify-send")).FirstOrDefault(File.Exists) is { } found ? new(found) : null;

    public void AskForPermission() { }
    public NotificationInfo? TakeClicked() => null;

    public void Schedule(LocalNotification notification)
    {
        lock (_waiting) _waiting.Add(notification);
        _watch.Change(Period, Period);
    }

    public void CancelAll()
    {
        _watch.Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        lock (_waiting) _waiting.Clear();
    }

    /// <summary>Of those that a machine has slept through, the last one still holds.</summary>
    void ShowDue()
    {
        var now = Clock.Utc.ToLocalTime();
        LocalNotification? last;
        lock (_waiting)
        {
            last = _waiting.Where(one => one.FireAt <= now).MaxBy(static one => one.FireAt);
            _waiting.RemoveAll(one => one.FireAt <= now);
        }
        if (last != null) Show(last);
    }

    void Show(LocalNotification notification)
    {
        try
        {
            Process.Start(_program, ["--app-name=Hollowmere", "--", notification.Title, notification.Body]).Dispose();
        }
        catch (Win32Exception)
        {
            // A reminder that cannot be shown is not missed.
        }
    }
}
