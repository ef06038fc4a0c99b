namespace Engine;

/// <summary>Plays one of several clips, which it knows by name. Each has a time, a speed and a way to end of its own.</summary>
public class ClipPlayer : TimedPlayer, IPlayable
{
    readonly Dictionary<string, ClipState> _states = [];
    ClipState? _now;

    /// <summary>The clip that plays when no name is given: the player's first one, unless content names another.</summary>
    [Wire]
    public Motion? Clip { get => field ?? All.FirstOrDefault(); set; }

    /// <summary>Whether the player starts its clip as soon as the object is shown.</summary>
    [Wire]
    public bool Automatic { get; set; } = true;

    public bool Playing => _now != null;

    /// <summary>Whether the playing clip stands still.</summary>
    public bool Paused { get; set; }

    /// <summary>Raised with a clip's name when the clip has come to its end by itself.</summary>
    [Wire]
    public Signal<string> Finished { get; } = new();

    /// <summary>Returns the clip of this name; null if there is none.</summary>
    public ClipState? this[string name]
    {
        get
        {
            if (!_states.TryGetValue(name, out var state) && Known(name) is { } clip) state = Add(clip, name);
            return state;
        }
    }

    public ClipState Add(Motion clip, string name) => _states[name] = new ClipState(this, clip, name);

    public void Play()
    {
        if (Clip is not { } clip) return;
        if (this[clip.Name] == null) Add(clip, clip.Name);
        Play(clip.Name);
    }

    /// <summary>Plays a clip from its current time on. If another clip is playing, it is stopped.</summary>
    public void Play(string name)
    {
        if (this[name] is not { } state)
        {
            Host.Problem(
                $"{Object.Path}: there is no clip '{name}'.{Suggestion.For(name, All.Select(one => one.Name).Concat(_states.Keys))}", null);
            return;
        }
        if (_now != null && _now != state) _now.Time = 0;
        _now = state;
        state.Begin();
        Move();
    }

    public bool IsPlaying(string name) => _now?.Name == name;

    /// <summary>Ends the playing clip, leaves all objects as they are now, and sets all clips back to their start.</summary>
    public void Stop()
    {
        _now = null;
        foreach (var state in _states.Values) state.Time = 0;
    }

    /// <summary>Shows the current moment of the playing clip at once, without waiting for the next frame.</summary>
    public void Sample() => _now?.Show();

    /// <summary>Shows one moment of a clip, without playing it.</summary>
    public void Sample(Motion clip, float time = 0) => new ClipState(this, clip, clip.Name) { Time = time }.Show();

    protected internal override void WhenEnabled()
    {
        if (Automatic) Play();
    }

    protected internal override void WhenDisabled() => Stop();

    private protected override bool Go(float delta)
    {
        if (Paused) return true;
        if (_now is { } state && !state.Go(delta) && _now == state)
        {
            (_now, state.Time) = (null, 0);
            Finished.Raise(state.Name);
        }
        return _now != null;
    }
}
