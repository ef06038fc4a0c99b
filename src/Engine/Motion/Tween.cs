namespace Engine;

/// <summary>A change over time, written in code.</summary>
public sealed class Tween : IMover
{
    readonly Action<float> _show;
    readonly float _time;
    Ease _ease = Engine.Ease.Linear;
    EngineObject? _owner;
    Action? _done;
    float _delay, _at;
    int _rounds = 1;
    bool _back, _backwards;

    Tween(float time, Action<float> show)
    {
        (_time, _show) = (time, show);
        Host.Current.Get<Movers>().Add(this);
    }

    public bool Playing { get; private set; } = true;

    /// <summary>Calls a method in each frame with the value of that frame. The last value is exactly the end.</summary>
    public static Tween Value(float from, float to, float time, Action<float> set) => new(time, t => set(from + (to - from) * t));
    public static Tween Value(Vector2 from, Vector2 to, float time, Action<Vector2> set) => new(time, t => set(from + (to - from) * t));
    public static Tween Value(Vector3 from, Vector3 to, float time, Action<Vector3> set) => new(time, t => set(from + (to - from) * t));
    public static Tween Value(Color from, Color to, float time, Action<Color> set) => new(time, t => set(Color.Lerp(from, to, t)));

    /// <summary>Changes nothing. This is for actions that have to wait for some of the game's time.</summary>
    public static Tween Wait(float time) => new(time, static _ => { });

    public Tween Ease(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Runs several times, or for ever (-1), each second time backwards if asked.</summary>
    public Tween Repeat(int times = -1, bool back = false)
    {
        (_rounds, _back) = (times, back);
        return this;
    }

    /// <summary>Sets a method that is called at the end, but not after <see cref="Kill"/>.</summary>
    public Tween Done(Action done)
    {
        _done += done;
        return this;
    }

    /// <summary>Ends the change when this object is destroyed.</summary>
    public Tween On(EngineObject owner)
    {
        _owner = owner;
        return this;
    }

    /// <summary>Ends the change and leaves everything as it is now.</summary>
    public void Kill() => Playing = false;

    bool IMover.Move(float delta)
    {
        if (_owner is { Gone: true }) Kill();
        if (!Playing) return false;
        if (_delay > 0)
        {
            _delay -= delta;
            if (_delay > 0) return true;
            delta = -_delay;
        }
        _at += delta;
        while (_at >= _time && _rounds != 1 && _time > 0) Turn();
        bool ended = _at >= _time;
        float t = ended ? 1 : _at / _time;
        _show(_ease.At(_backwards ? 1 - t : t));
        if (ended) End();
        return Playing;
    }

    void Turn()
    {
        _at -= _time;
        if (_rounds > 0) _rounds--;
        if (_back) _backwards = !_backwards;
    }

    void End()
    {
        if (!Playing) return;
        Playing = false;
        _done?.Invoke();
    }
}
