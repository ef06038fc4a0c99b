using Hollowmere.Services;
using Utils;

namespace Hollowmere;

/// <summary>
/// Shows notifications on the desktop. While the game runs in the background it shows them itself; those that are left when it ends are
/// handed to the system, which shows them without the game.
/// </summary>
sealed class DesktopNotifications : ILocalNotifications, IDisposable
{
    /// <summary>The option with which a click on a notification starts the game.</summary>
    public const string ClickedOption = "--from-notification";

    const string LeftNotifications = "left_notifications";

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

    DesktopNotifications(NotificationSystem system, Action comeForward, bool wasClicked)
    {
        (_system, _comeForward, _watch) = (system, comeForward, new(_ => ShowDue()));
        if (wasClicked && JsonUtils.TryDeserialize(Preferences.Get(LeftNotifications), out List<NotificationBuilder>? left))
            _clicked = LastDue(left!);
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
    /// <param name="wasClicked">Whether a click on a notification has started the game.</param>
    public static DesktopNotifications? Find(Action comeForward, bool wasClicked) =>
        NotificationSystem.Find() is { } system ? new(system, comeForward, wasClicked) : null;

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
            if (_waiting.Count > 0)
            {
                _system.Leave(_waiting);
                if (JsonUtils.TrySerialize(_waiting, out string left)) Preferences.Set(LeftNotifications, left);
            }
            _waiting.Clear();
        }
        _system.StopListening();
    }

    /// <summary>Shows the latest notification that is due. If the machine has slept through several, the others are out of date.</summary>
    void ShowDue()
    {
        NotificationBuilder? last;
        lock (_waiting)
        {
            last = LastDue(_waiting);
            if (last != null) _waiting.RemoveAll(one => one.FireAt <= last.FireAt);
        }
        if (last != null) Show(last).Forget();
    }

    static NotificationBuilder? LastDue(IEnumerable<NotificationBuilder> notes)
    {
        var now = Clock.Utc.ToLocalTime();
        return notes.Where(one => one.FireAt <= now).MaxBy(static one => one.FireAt);
    }

    async Task Show(NotificationBuilder note)
    {
        _areShown = true;
        if (!await _system.Show(note)) return;
        _clicked = note;
        _game.Post(_ => _comeForward(), null);
    }
}
