namespace Engine;

/// <summary>Shows a film in its rectangle. The film is a template, whose director moves the things in it and plays their sounds.</summary>
public sealed class VideoPlayer : Behaviour, IPlayable
{
    Director? _film;
    Vector2 _fitted;
    bool _muted;

    [Wire]
    public Director? Clip { get; set { if (field != value) Stop(); field = value; } }

    [Wire]
    public bool Loop { get; set; }

    /// <summary>Whether the film fills the whole rectangle and is cropped to its shape.</summary>
    [Wire]
    public bool Fills { get; set; }

    /// <summary>Whether the film plays as soon as the object is shown.</summary>
    [Wire]
    public bool Automatic { get; set; }

    /// <summary>Raised when the film has come to its end, also if it then begins again.</summary>
    [Wire]
    public Signal Ended { get; } = new();

    /// <summary>Raised with the reason if the film can't be shown.</summary>
    [Wire]
    public Signal<string> Failed { get; } = new();

    public bool Playing => _film is { Playing: true };

    /// <summary>How many seconds of the film have been played.</summary>
    public float Time => _film?.Time ?? 0;

    /// <summary>The size of the film's picture, in its own units.</summary>
    public Vector2 Size => Clip?.Object.Rect?.SizeDelta ?? default;

    public bool Muted
    {
        get => _muted;
        set
        {
            _muted = value;
            Mute();
        }
    }

    /// <summary>Plays the film from its start, or goes on after a pause.</summary>
    public void Play()
    {
        if (_film == null && !Open()) return;
        _film!.Play();
    }

    void IPlayable.Play(string name) => Play();

    public void Pause() => _film?.Pause();

    /// <summary>Ends the film and removes its picture.</summary>
    public void Stop()
    {
        if (_film == null) return;
        _film.Stopped.Clear();
        Destroy(_film.Object);
        _film = null;
    }

    protected internal override void WhenEnabled()
    {
        if (Automatic) Play();
    }

    protected internal override void WhenDisabled() => Stop();
    protected internal override void EveryFrameLate() => Fit();

    bool Open()
    {
        if (Clip == null || Object.Rect == null)
        {
            Failed.Raise(Clip == null ? "There is no film." : $"{Object.Path} is not on a canvas.");
            return false;
        }
        _film = Clone(Clip, Transform);
        _film.Stopped.Add(End);
        _fitted = default;
        Fit();
        Mute();
        return true;
    }

    void End()
    {
        Ended.Raise();
        if (Loop) _film?.Play();
    }

    /// <summary>Scales the film to its rectangle.</summary>
    void Fit()
    {
        if (_film == null || Object.Rect!.Size == _fitted || Size is not { X: > 0, Y: > 0 }) return;
        _fitted = Object.Rect.Size;
        float wide = _fitted.X / Size.X, high = _fitted.Y / Size.Y;
        _film.Transform.LocalScale = new(Fills ? MathF.Max(wide, high) : MathF.Min(wide, high));
    }

    void Mute()
    {
        using var loan = ListPool<AudioSource>.Get(out var sources);
        _film?.Object.GetAllInChildren(sources, inactive: true);
        foreach (var source in sources) source.Mute = _muted;
    }
}
