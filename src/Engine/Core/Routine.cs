namespace Engine;

/// <summary>What a routine waits for.</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, EndOfFrame, Idle, Seconds, RealSeconds, Until, Task, Routine }

    internal Kind What { get; private init; }
    internal float Time { get; private init; }
    internal object? Awaited { get; private init; }

    public static Wait Frame => default;
    public static Wait EndOfFrame => new() { What = Kind.EndOfFrame };

    /// <summary>
    /// Waits for time between two frames, for work that must not delay a frame. If there never is such time, it waits for the next frame.
    /// </summary>
    public static Wait Idle => new() { What = Kind.Idle };

    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Time = seconds };
    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Time = seconds };
    public static Wait Until(Func<bool> ready) => new() { What = Kind.Until, Awaited = ready };
    public static Wait For(Task task) => new() { What = Kind.Task, Awaited = task };
    public static Wait For(Routine routine) => new() { What = Kind.Routine, Awaited = routine };
}

/// <summary>When routines go on.</summary>
enum Moment { Frame, EndOfFrame, Idle }

/// <summary>Steps that a behaviour takes over several frames.</summary>
public sealed class Routine
{
    readonly Behaviour _owner;
    readonly IEnumerator<Wait> _steps;
    readonly int _deactivations;
    double _due;
    int _waitedIn;
    bool _advances;

    internal Routine(Behaviour owner, IEnumerator<Wait> steps) =>
        (_owner, _steps, _deactivations) = (owner, steps, owner.Object.Deactivations);

    public bool Done { get; private set; }

    /// <summary>Ends the routine. If that happens in one of its own steps, the step still runs to its end.</summary>
    public void Stop()
    {
        if (Done) return;
        Done = true;
        if (!_advances) _steps.Dispose();                                // a running step still needs its variables, which this would clear
    }

    internal void Begin() => Advance();

    internal void Continue(Moment moment)
    {
        if (Done) return;
        if (!_owner.Alive() || !_owner.Object.ActiveInTree || _owner.Object.Deactivations != _deactivations) Stop();
        else if (Ready(_steps.Current, moment)) Advance();
    }

    bool Ready(Wait wait, Moment moment) => wait.What switch
    {
        Wait.Kind.EndOfFrame => moment == Moment.EndOfFrame,
        Wait.Kind.Idle when moment == Moment.Idle => true,
        _ when moment != Moment.Frame => false,
        Wait.Kind.Idle => Clock.Frame > _waitedIn && !Host.Current.Loop.HasIdleTime,
        Wait.Kind.Seconds => Clock.Now >= _due,
        Wait.Kind.RealSeconds => Host.Current.Loop.RealNow >= _due,
        Wait.Kind.Until => ((Func<bool>)wait.Awaited!)(),
        Wait.Kind.Task => ((Task)wait.Awaited!).IsCompleted,
        Wait.Kind.Routine => ((Routine)wait.Awaited!).Done,
        _ => Clock.Frame > _waitedIn,
    };

    void Advance()
    {
        _advances = true;
        try
        {
            if (!_steps.MoveNext()) Done = true;
            else if (Done) _steps.Dispose();                             // the routine stopped itself in this step
            else Arm(_steps.Current);
        }
        catch (Exception problem)
        {
            Host.Report(_owner, problem);
            Done = true;
        }
        _advances = false;
    }

    void Arm(Wait wait)
    {
        _waitedIn = Clock.Frame;
        _due = (wait.What == Wait.Kind.RealSeconds ? Host.Current.Loop.RealNow : Clock.Now) + wait.Time;
    }
}
