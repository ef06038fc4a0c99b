using Hollowmere.Services;

namespace Hollowmere;

/// <summary>
/// Shows notifications on the desktop. While the game runs in the background it shows them itself; those that are left when it ends are
/// handed to the system, which shows them without the game.
/// </summary>
sealed class DesktopNotifications : ILocalNotifications, IDisposable
{
    /// <summary>
    /// How often the waiting notifications are checked. One long timer for each would stand still while the machine sleeps, and fire late.
    /// </summary>
    static readonly TimeSpan Period = TimeSpan.FromSeconds(5);

    readonly List<NotificationBuilder> _waiting = [];
    readonly NotificationSystem _system;
    readonly Action _comeForward;
    readonly SynchronizationContext _game = SynchronizationContext.Current!;
    readonly Timer _watch;
    volatile bool _areShown;
    NotificationBuilder? _clicked;

    DesktopNotifications(NotificationSystem system, Action comeForward)
    {
        (_system, _comeForward, _watch) = (system, comeForward, new(_ => ShowDue()));
        system.Withdraw();
    }

    public bool AreEnabled => true;

    public bool AreWaiting
    {
        get
        {
            lock (_waiting) return _waiting.Count > 0;
        }
    }

    /// <summary>Returns null on a machine that has no way to show notifications.</summary>
    /// <param name="comeForward">What a click on a notification does.</param>
    public static DesktopNotifications? Find(Action comeForward) =>
        NotificationSystem.Find() is { } system ? new(system, comeForward) : null;

    public void AskForPermission() { }

    public NotificationInfo? TakeClicked() =>
        Interlocked.Exchange(ref _clicked, null) is { } note ? new(null, note.Title, note.CustomData) : null;

    public void Schedule(NotificationBuilder notification)
    {
        lock (_waiting) _waiting.Add(notification);
        _watch.Change(Period, Period);
    }

    public void CancelAll()
    {
        _watch.Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        lock (_waiting) _waiting.Clear();
        if (_areShown) _system.Withdraw();
        _areShown = false;
    }

    public void Dispose()
    {
        _watch.Dispose();
        lock (_waiting)
        {
            if (_waiting.Count > 0) _system.Leave(_waiting);
            _waiting.Clear();
        }
        _system.StopListening();
    }

    /// <summary>Shows the latest notification that is due. If the machine has slept through several, the others are out of date.</summary>
    void ShowDue()
    {
        var now = Clock.Utc.ToLocalTime();
        NotificationBuilder? last;
        lock (_waiting)
        {
            last = _waiting.Where(one => one.FireAt <= now).MaxBy(static one => one.FireAt);
            _waiting.RemoveAll(one => one.FireAt <= now);
        }
        if (last != null) Show(last).Forget();
    }

    async Task Show(NotificationBuilder note)
    {
        _areShown = true;
        if (!await _system.Show(note)) return;
        _clicked = note;
        _game.Post(_ => _comeForward(), null);
    }
}
