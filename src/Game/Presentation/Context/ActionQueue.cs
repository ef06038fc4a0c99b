namespace Hollowmere.Presentation;

/// <summary>
/// Something that no popup may interrupt while it lasts, such as a change of screens. The queue asks every manager that implements this
/// interface.
/// </summary>
public interface IUninterruptible
{
    bool IsUnderWay { get; }
}

/// <summary>The order in which popups open by themselves after a reward.</summary>
public enum PopupOrder
{
    /// <summary>
    /// Opens also over the list of jobs, and before the camera shows what has changed. It opens over the popup for choosing trains as well,
    /// since a busy player may keep that open from one job to the next.
    /// </summary>
    AtOnce,

    /// <summary>For the player's new trains. They come before the dialogues, so that none looks like a gift from the speaker.</summary>
    NewTrain,

    /// <summary>Opens after a tour of the camera, also over the list of jobs.</summary>
    AfterFilm,

    /// <summary>For the welcome in a new region. It opens before everything else that waits until no popup is open.</summary>
    Welcome,
    WhenFree,

    /// <summary>
    /// For popups that the player has requested, but that a welcome or a tutorial has delayed. They also wait for what the server gives the
    /// player for that tutorial.
    /// </summary>
    Last,
}

/// <summary>Popups that the game opens by itself wait here until nothing else has the player's attention: at most one a second.</summary>
public sealed class ActionQueue : ManagerBase
{
    const double Period = 1, UrgentPeriod = 0.1;

    /// <summary>How long after an action its popup may open, in seconds.</summary>
    const double OpeningTime = 0.5;

    readonly List<(PopupOrder Turn, Action Action)> _queue = [];
    bool _wasFree, _wasAnswered, _wasOpen;
    double _lastTurn = double.MinValue;

    List<IUninterruptible> Uninterruptible => field ??= [.. Context.Managers.OfType<IUninterruptible>()];

    /// <summary>Whether an urgent popup is waiting. Tours of the camera wait for it.</summary>
    public bool HasUrgent => _queue is [(PopupOrder.AtOnce, _), ..];

    public override void Init()
    {
        Schedule(TakeTurn, Period, Period);
        Schedule(TakeUrgent, UrgentPeriod, UrgentPeriod);
    }

    /// <summary>Adds an action, unless it is waiting already. The returned handle removes it again.</summary>
    public AnnonymousDisposable? Add(Action action, PopupOrder turn = PopupOrder.WhenFree)
    {
        if (_queue.Exists(one => one.Action == action)) return null;
        int later = _queue.FindIndex(one => one.Turn > turn);
        _queue.Insert(later < 0 ? _queue.Count : later, (turn, action));
        return new AnnonymousDisposable(() => _queue.RemoveAll(one => one.Action == action));
    }

    public void Clear() => _queue.Clear();

    /// <summary>
    /// Whether a popup may open by itself. In a restart, the screens disappear a frame before the queue, so they are checked as well.
    /// </summary>
    public bool IsSafeToOpenPopup() => HasPlayer() && !CinematicCamera.IsDue && Context.Popups.IsEmpty();

    /// <summary>
    /// Runs the next action if it may open its popup now. Other code calls this when that is possible before the queue's next check, such
    /// as while the first picture still covers the game.
    /// </summary>
    public void TakeNext()
    {
        if (_queue is not [var (turn, action), ..] || !MayOpen(turn)) return;
        _queue.RemoveAt(0);
        _lastTurn = Clock.Now;
        var before = Context.Popups.Peek();
        try
        {
            action();
        }
        catch (Exception problem)
        {
            Log.Error(problem, nameof(ActionQueue));                     // the other actions still have their turn
        }
        if (Context.Popups.Peek() is { } opened && opened != before) Pointer.ExpectBlindClick();
    }

    /// <summary>
    /// Runs the next action. A player who has just arrived or closed a popup sees the place first: otherwise its buttons
    /// would appear and be covered at once. While they hold the mouse button down, they are dragging the map or clicking something.
    /// </summary>
    void TakeTurn()
    {
        if ((_wasFree && !Pointer.Down) || _queue is [(<= PopupOrder.AfterFilm, _), ..]) TakeNext();
        _wasFree = IsSafeToOpenPopup();
        _wasAnswered = _wasFree && !Context.CommonApplication!.Backend.IsCommandSenderBusy;
    }

    /// <summary>
    /// Runs urgent actions, and also others while the buttons are covered: what follows a dialogue opens
    /// before the buttons behind it come back.
    /// </summary>
    void TakeUrgent()
    {
        ForgetRequests();
        if (HasUrgent || Context.Markers.HudAreas.Exists(static area => area.IsCovered)) TakeNext();
    }

    /// <summary>
    /// Forgets what the player has requested once they open something else. What the queue, a lesson or a change of screens opens is not
    /// their choice.
    /// </summary>
    void ForgetRequests()
    {
        bool isOpen = !Context.Popups.IsEmpty();
        if (isOpen && !_wasOpen && HasPlayer() && Clock.Now - _lastTurn > OpeningTime)
            _queue.RemoveAll(static one => one.Turn == PopupOrder.Last);
        _wasOpen = isOpen;
    }

    /// <summary>
    /// Whether an action may open its popup now. It waits while another popup is closing, because the rewards of that popup start to fly a
    /// frame later.
    /// </summary>
    bool MayOpen(PopupOrder turn) => turn > PopupOrder.AfterFilm
        ? IsSafeToOpenPopup() && (turn != PopupOrder.Last || _wasAnswered)
        : HasPlayer() && !Context.Popups.IsClosing && (turn == PopupOrder.AtOnce || !CinematicCamera.IsDue)
            && (Context.Popups.Peek() is null or JobListPopup { State: PopupState.Open }
                || turn == PopupOrder.AtOnce && Context.Popups.Peek() is TrainDispatchPopup { State: PopupState.Open });

    bool HasPlayer() =>
        Context.Screens.ActiveBehaviour.Alive() && Context.Screens.ActiveScreen is ScreenEnum.Station or ScreenEnum.LocalMap
        && !Uninterruptible.Exists(static one => one.IsUnderWay);
}
