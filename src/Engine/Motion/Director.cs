namespace Engine;

/// <summary>
/// Plays a motion as a timeline: it can be paused and set to any moment, and the names in it can be bound to objects from elsewhere.
/// </summary>
public sealed class Director : TimedPlayer, IPlayable
{
    readonly Dictionary<string, SceneObject> _bound = [];
    ClipState? _now;

    /// <summary>The motion that plays when none is given: the first one that the player has, unless content names another.</summary>
    [Wire]
    public Motion? Clip { get => field ?? All.FirstOrDefault(); set; }

    /// <summary>Whether the timeline plays as soon as the object is shown.</summary>
    [Wire]
    public bool Automatic { get; set; }

    /// <summary>Raised when the timeline has come to its end, and by <see cref="Stop"/>.</summary>
    [Wire]
    public Signal Stopped { get; } = new();

    public bool Playing => _now != null && !Paused;
    public bool Paused { get; private set; }

    public float Length => (_now?.Clip ?? Clip)?.Length ?? 0;

    /// <summary>The current time in seconds. Setting it shows that moment.</summary>
    public float Time
    {
        get => _now?.Time ?? 0;
        set
        {
            if (_now == null) return;
            _now.Time = value;
            _now.Show();
        }
    }

    /// <summary>Goes on after a pause, or begins.</summary>
    public void Play()
    {
        if (_now == null && Clip is { } clip) Play(clip);
        Paused = false;
        if (_now != null) Move();
    }

    /// <summary>Plays a motion from its beginning. If another one was playing, <see cref="Stopped"/> isn't raised for it.</summary>
    public void Play(Motion motion)
    {
        (_now, Paused) = (new ClipState(this, motion, motion.Name), false);
        _now.Begin();
        Move();
    }

    void IPlayable.Play(string name)
    {
        if (name == "") Play();
        else if (Known(name) is { } motion) Play(motion);
    }

    public void Pause() => Paused = true;

    public void Stop()
    {
        if (_now == null) return;
        _now = null;
        Stopped.Raise();
    }

    /// <summary>Makes motions use this object wherever they use the name.</summary>
    public void Bind(string name, SceneObject o) => _bound[name] = o;

    internal override SceneObject? Find(string name, SceneObject from) =>
        _bound.TryGetValue(name, out var bound) && bound.Alive() ? bound : base.Find(name, from);

    protected internal override void WhenEnabled()
    {
        if (Automatic) Play();
    }

    protected internal override void WhenDisabled() => Stop();

    private protected override bool Go(float delta)
    {
        if (_now == null || Paused) return false;
        var state = _now;
        if (!state.Go(delta) && _now == state) Stop();
        return _now != null;
    }
}
