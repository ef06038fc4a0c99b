namespace Hollowmere.Presentation;

/// <summary>Something that no popup may interrupt while it lasts. Every manager that is one is asked.</summary>
public interface IUninterruptible
{
    bool IsUnderWay { get; }
}

/// <summary>What the game tells after a reward comes in this order.</summary>
public enum PopupTurn
{
    /// <summary>
    /// Also over the list of jobs, and before the camera shows what has changed. Over the trains as well: from one job to the next a
    /// busy player may never close them.
    /// </summary>
    AtOnce,

    /// <summary>Over that list too.</summary>
    AfterFilm,
    WhenFree,

    /// <summary>What the player had asked for before he was welcomed or taught.</summary>
    Last,
}

/// <summary>Popups that the game opens by itself wait here until nothing else has the player's attention: at most one a second.</summary>
public sealed class ActionQueue : ManagerBase
{
    const double Period = 1, Moment = 0.1;

    readonly List<(PopupTurn Turn, Action Action)> _queue = [];
    bool _wasFree;

    List<IUninterruptible> Uninterruptible => field ??= [.. Context.Managers.OfType<IUninterruptible>()];

    /// <summary>A film waits for it.</summary>
    public bool HasUrgent => _queue is [(PopupTurn.AtOnce, _), ..];

    public override void Init()
    {
        Schedule(TakeTurn, Period, Period);
        Schedule(TakeUrgent, Moment, Moment);
    }

    /// <summary>An action that waits already is not added again. The handle takes it back.</summary>
    public AnnonymousDisposable? Add(Action action, PopupTurn turn = PopupTurn.WhenFree)
    {
        if (_queue.Exists(one => one.Action == action)) return null;
        int later = _queue.FindIndex(one => one.Turn > turn);
        _queue.Insert(later < 0 ? _queue.Count : later, (turn, action));
        return new AnnonymousDisposable(() => _queue.RemoveAll(one => one.Action == action));
    }

    public void Clear() => _queue.Clear();

    /// <summary>In a restart the screens go a frame before the queue.</summary>
    public bool IsSafeToOpenPopup() => HasPlayer() && !CinematicCamera.IsDue && Context.Popups.IsEmpty();

    /// <summary>Its turn may come sooner while the first picture still covers the game.</summary>
    public void TakeNext()
    {
        if (_queue is not [var (turn, action), ..] || !MayOpen(turn)) return;
        _queue.RemoveAt(0);
        try
        {
            action();
        }
        catch (Exception problem)
        {
            Log.Error(problem, nameof(ActionQueue));                     // the others still have their turn
        }
    }

    /// <summary>Whoever has just arrived or closed a popup sees the place first: its buttons would come and be covered at once.</summary>
    void TakeTurn()
    {
        if (_wasFree || _queue is [(< PopupTurn.WhenFree, _), ..]) TakeNext();
        _wasFree = IsSafeToOpenPopup();
    }

    /// <summary>What follows a speech comes before the buttons that lay behind it.</summary>
    void TakeUrgent()
    {
        if (HasUrgent || Context.Markers.HudAreas.Exists(static area => area.IsCovered)) TakeNext();
    }

    /// <summary>What a closing popup has given sets off a frame later.</summary>
    bool MayOpen(PopupTurn turn) => turn >= PopupTurn.WhenFree
        ? IsSafeToOpenPopup()
        : HasPlayer() && !Context.Popups.IsClosing && (turn == PopupTurn.AtOnce || !CinematicCamera.IsDue)
            && (Context.Popups.Peek() is null or JobListPopup { State: PopupState.Open }
                || turn == PopupTurn.AtOnce && Context.Popups.Peek() is TrainDispatchPopup { State: PopupState.Open });

    bool HasPlayer() =>
        Context.Screens.ActiveBehaviour.Alive() && Context.Screens.ActiveScreen is ScreenEnum.Station or ScreenEnum.LocalMap
        && !Uninterruptible.Exists(static one => one.IsUnderWay);
}
