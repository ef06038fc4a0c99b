namespace Hollowmere.Presentation;

/// <summary>Something that no popup may interrupt while it lasts. Every manager that is one is asked.</summary>
public interface IUninterruptible
{
    bool IsUnderWay { get; }
}

/// <summary>Popups that the game opens by itself wait here until nothing else has the player's attention: at most one a second.</summary>
public sealed class ActionQueue : ManagerBase
{
    const double Period = 1;

    readonly List<Action> _queue = [];

    public override void Init() => Schedule(TakeNext, Period, Period);

    /// <summary>An action that waits already is not added again. The handle takes it back.</summary>
    public AnnonymousDisposable? Add(Action action)
    {
        if (_queue.Contains(action)) return null;
        _queue.Add(action);
        return new AnnonymousDisposable(() => _queue.Remove(action));
    }

    public void Clear() => _queue.Clear();

    /// <summary>In a restart the screens go a frame before the queue.</summary>
    public bool IsSafeToOpenPopup() =>
        Context.Screens.ActiveBehaviour.Alive() && Context.Screens.ActiveScreen is ScreenEnum.Station or ScreenEnum.LocalMap
        && !Context.Managers.OfType<IUninterruptible>().Any(static one => one.IsUnderWay);

    /// <summary>Its turn may come sooner while the first picture still covers the game.</summary>
    public void TakeNext()
    {
        if (_queue.Count == 0 || !IsSafeToOpenPopup()) return;
        var action = _queue[0];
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
}
