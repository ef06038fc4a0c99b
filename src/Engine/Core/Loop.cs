using System.Diagnostics;

namespace Engine;

/// <summary>Runs the frames of this thread's game.</summary>
public static class Loop
{
    public static void Frame(float delta) => Host.Current.Loop.Frame(delta);

    /// <summary>Returns work of another thread, after telling this thread's game that it waits for it.</summary>
    public static T Await<T>(T work) where T : Task
    {
        if (Host.Running) Host.Current.Loop.Awaiting?.Invoke(work);
        return work;
    }
}

public sealed class LoopState : IDisposable
{
    const float Step = 0.02f;
    const int MostSteps = 4, MaxFramesWithoutIdle = 10;

    /// <summary>Work is only done between two frames if there is at least this much time, so that it doesn't delay the next one.</summary>
    internal static readonly TimeSpan MinIdleTime = TimeSpan.FromMilliseconds(8);

    readonly CallbackList _steps = new(Callback.Step), _frames = new(Callback.Frame), _late = new(Callback.FrameLate);
    readonly CallbackList _focus = new(Callback.Focus);
    readonly List<Behaviour> _starting = [];
    readonly List<Routine> _routines = [];
    readonly List<(EngineObject What, double Due)> _leaving = [];
    readonly GameThread _thread = new();
    readonly IdleGarbageCollector _garbageCollector = new();
    float _stepTime;
    int _framesSinceIdle = MaxFramesWithoutIdle;
    double _filmLag, _lastFrame;
    long _lastTicket;
    bool _focused = true;

    /// <summary>
    /// The phases of a frame in which other parts of the engine run, in this order. Space runs after each step, the others once a frame.
    /// </summary>
    public event Action? Input, Space, Motions, Layout, World, Draw;

    /// <summary>Begins is raised before all else in a frame, BetweenFrames between two frames if there is time.</summary>
    internal event Action? Begins, BetweenFrames;

    /// <summary>Called with the work of other threads for which the game waits.</summary>
    internal Action<Task>? Awaiting { get; set; }

    internal double Now { get; private set; }

    /// <summary>
    /// The real time in seconds, which goes on while the game is paused. While a film is recorded, it advances by the film's frames.
    /// </summary>
    internal double RealNow => Clock.Real - _filmLag;

    /// <summary>Seconds of all frames, also of those in which the game stands still.</summary>
    internal double UnscaledNow { get; private set; }
    internal float Delta { get; private set; }
    internal int FrameNumber { get; private set; }

    /// <summary>Whether there is time between two frames. A single frame may be late without changing this.</summary>
    internal bool HasIdleTime => _framesSinceIdle < MaxFramesWithoutIdle;

    internal float Scale { get; set; } = 1;

    public void Frame(float delta)
    {
        Fill(Begins);
        FrameNumber++;
        UnscaledNow += ScriptedStep ?? delta;
        Delta = (ScriptedStep ?? delta) * Scale;
        if (ScriptedStep is { } step) _filmLag = Clock.Real - (_lastFrame + step);
        _lastFrame = RealNow;
        Now += Delta;
        Fill(Input);
        Focus();
        RunSteps();
        Start();
        _frames.Call();
        _thread.Run();
        Continue(Moment.Frame);
        Fill(Motions);
        _late.Call();
        TakeAway();
        Host.Current.Scenes.Change();
        // Handles the server's answers now, so that the next request needn't wait for the drawing.
        if (Host.Current.MachineDevice.Busy) _thread.Run();
        Fill(Layout);
        Fill(World);
        Fill(Draw);
        Continue(Moment.EndOfFrame);
        _framesSinceIdle++;
    }

    /// <summary>
    /// Spends the time between two frames. It ends early when another thread posts something: the answer to a request often leads to the
    /// next one.
    /// </summary>
    public void Idle(TimeSpan longest)
    {
        long start = Stopwatch.GetTimestamp();
        _garbageCollector.Idle(longest);
        if (longest - Stopwatch.GetElapsedTime(start) > MinIdleTime)
        {
            _framesSinceIdle = 0;
            Fill(BetweenFrames);
            Continue(Moment.Idle);
        }
        longest -= Stopwatch.GetElapsedTime(start);
        if (longest > TimeSpan.Zero) _thread.Idle(longest);
    }

    /// <summary>Waits until another thread posts something to the game, but not longer than this.</summary>
    internal void AwaitPost(TimeSpan longest) => _thread.Idle(longest);

    /// <summary>Runs a phase of the frame. If one fails, the others still run.</summary>
    static void Fill(Action? slot)
    {
        try
        {
            slot?.Invoke();
        }
        catch (Exception problem)
        {
            Host.Report("A part of the frame failed.", 0, problem);
        }
    }

    void Focus()
    {
        _focus.Sweep();                                                  // removes disabled behaviours: the next Call may be hours away
        if ((ScriptedFocus ?? Host.Current.MachineDevice.Focused) == _focused) return;
        _focused = !_focused;
        _focus.Call();
    }

    /// <summary>Tells behaviours at the end of the game that the window no longer has the focus.</summary>
    public void LoseFocus()
    {
        if (!_focused) return;
        _focused = false;
        _focus.Call();
    }

    /// <summary>Whether the window has the focus, or a play script says so.</summary>
    internal bool Focused => _focused;

    /// <summary>Whether the game has the focus according to a play script; null to ask the window.</summary>
    internal bool? ScriptedFocus { get; set; }

    /// <summary>How much game time a play script gives each frame, however long the frame really takes.</summary>
    internal float? ScriptedStep { get; set; }

    void RunSteps()
    {
        _stepTime = Math.Min(_stepTime + Delta, MostSteps * Step);
        for (; _stepTime >= Step; _stepTime -= Step)
        {
            _steps.Call();
            Fill(Space);
        }
    }

    /// <summary>Starts new behaviours, also those that others create while they start: each must start before its first frame.</summary>
    void Start()
    {
        for (int i = 0; i < _starting.Count; i++)
        {
            var b = _starting[i];
            if (b.Started || b.Ticket == 0) continue;
            b.Started = true;
            Host.Invoke(b, Callback.Started);
        }
        _starting.Clear();
    }

    void Continue(Moment moment)
    {
        int count = _routines.Count;
        for (int i = 0; i < count; i++) _routines[i].Continue(moment);
        if (moment == Moment.EndOfFrame) _routines.RemoveAll(static routine => routine.Done);
    }

    internal Routine Run(Behaviour owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        routine.Begin();
        if (!routine.Done) _routines.Add(routine);
        return routine;
    }

    internal void Join(Behaviour b)
    {
        if (!b.Started) _starting.Add(b);
        _steps.Add(b);
        _frames.Add(b);
        _late.Add(b);
        _focus.Add(b);
    }

    internal long NextTicket() => ++_lastTicket;

    internal void DestroyLater(EngineObject o, float after) => _leaving.Add((o, Now + after));

    void TakeAway()
    {
        for (int i = 0; i < _leaving.Count; i++)
        {
            if (_leaving[i].Due > Now) continue;
            var o = _leaving[i].What;
            _leaving.RemoveAt(i--);
            if (!o.Alive()) continue;
            o.Leave();
            if (o is Component component) component.Object.Remove(component);
        }
    }

    public void Dispose() => _thread.Dispose();
}
