namespace Engine;

/// <summary>
/// Answers events with motions, and tells listeners when motions report events. An event that is sent again starts its motion anew, while
/// other motions run on. If two motions move the same property, the later one gets it.
/// </summary>
public sealed class MotionGraph : MotionPlayer
{
    readonly record struct Listener(string Event, Action Call, int Priority, bool Once);

    readonly List<Listener> _listeners = [];
    readonly List<MotionRun> _runs = [];

    public bool Playing => _runs.Count > 0;

    /// <summary>Gives an object the motions of a file, for a template that has none of its own.</summary>
    public static MotionGraph AddTo(SceneObject o, string file)
    {
        var graph = o.Add<MotionGraph>();
        graph.Use = Assets.Load<MotionSet>(file);
        return graph;
    }

    /// <summary>Starts the motion of an event. What the motion sets at once is already set when this method returns.</summary>
    public void Send(string name, FlowData? data = null)
    {
        if (Gone) return;
        StopRuns(name);
        if (Known(name) is not { } motion)
        {
            Host.Problem($"{Object.Path}: no motion answers '{name}'.{Suggestion.For(name, All.Select(one => one.Name))}", null);
            return;
        }
        var run = new MotionRun(this, motion, data);
        _runs.Add(run);
        run.Begin();
    }

    /// <summary>Ends all running motions and leaves everything where it is. Listeners aren't told.</summary>
    public void Stop() => StopRuns(null);

    /// <summary>
    /// Calls a method when a motion reports an event. Of several methods, those with a higher priority are
    /// called first. The same method is not added twice.
    /// </summary>
    /// <param name="alone">Whether the method replaces all others that listen to this event.</param>
    public void Listen(string name, Action call, int priority = 0, bool once = false, bool alone = false) =>
        Add(new Listener(name, call, priority, once), alone);

    public void Unlisten(string name, Action call) => _listeners.RemoveAll(one => one.Event == name && one.Call == call);
    public void Unlisten(string name) => _listeners.RemoveAll(one => one.Event == name);

    internal override void Ended(MotionRun run)
    {
        _runs.Remove(run);
        if (run.Motion.Raise != "") Raise(run.Motion.Raise);
    }

    internal override void Raise(string name)
    {
        using var loan = ListPool<Listener>.Get(out var called);
        foreach (var one in _listeners)
        {
            if (one.Event == name) called.Add(one);
        }
        foreach (var one in called)
        {
            if (one.Once) _listeners.Remove(one);
            one.Call();
        }
    }

    void Add(Listener listener, bool alone)
    {
        if (alone) Unlisten(listener.Event);
        if (_listeners.Exists(one => one.Event == listener.Event && one.Call == listener.Call)) return;
        int after = _listeners.FindIndex(one => one.Priority < listener.Priority);
        _listeners.Insert(after < 0 ? _listeners.Count : after, listener);
    }

    void StopRuns(string? name)
    {
        for (int i = _runs.Count - 1; i >= 0; i--)
        {
            if (name != null && _runs[i].Motion.Name != name) continue;
            _runs[i].Stop();
            _runs.RemoveAt(i);
        }
    }
}
