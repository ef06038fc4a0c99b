namespace Engine;

/// <summary>Plays clips: everywhere alike, or from the place of its object.</summary>
public sealed class AudioSource : Behaviour
{
    const float Near = 60, Aside = 0.7f;

    readonly List<(Voice Voice, float Volume)> _once = [];
    Voice? _voice;

    [Wire]
    public AudioClip? Clip { get; set { if (field != value) Stop(); field = value; } }

    [Wire]
    public float Volume { get; set; } = 1;

    /// <summary>The speed at which clips are played, and so their pitch; 1 is the clip's own speed.</summary>
    [Wire]
    public float Pitch { get; set; } = 1;

    [Wire]
    public bool Loop { get; set; }

    /// <summary>Whether the sound gets softer with the distance from the camera, and is heard from the side where its object is.</summary>
    [Wire]
    public bool Spatial { get; set; }

    /// <summary>The distance in metres from which on the sound is silent.</summary>
    [Wire]
    public float Reach { get; set; } = 300;

    [Wire]
    public AudioGroup? Group { get; set; }

    public bool Mute { get; set; }
    public bool Playing => _voice is { Ended: false, Paused: false };

    /// <summary>Plays the clip from its start, or goes on after a pause.</summary>
    public void Play()
    {
        if (Clip == null || !ActiveAndEnabled) return;
        if (_voice is { Ended: false, Paused: true })
        {
            _voice.Paused = false;
            return;
        }
        _voice?.Stop();
        _voice = Host.Current.Get<Mixer>().Play(Clip, Loop);
        Sound(_voice, 1);
    }

    /// <summary>Plays a clip once, on top of whatever is playing.</summary>
    public void PlayOnce(AudioClip clip, float volume = 1)
    {
        if (!ActiveAndEnabled) return;
        var voice = Host.Current.Get<Mixer>().Play(clip);
        _once.Add((voice, volume));
        Sound(voice, volume);
    }

    public void Pause()
    {
        if (_voice != null) _voice.Paused = true;
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
        foreach (var (voice, _) in _once) voice.Stop();
        _once.Clear();
    }

    protected internal override void WhenDisabled() => Stop();

    protected internal override void EveryFrameLate()
    {
        if (_voice != null) Sound(_voice, 1);
        for (int i = _once.Count - 1; i >= 0; i--)
        {
            if (_once[i].Voice.Ended) _once.RemoveAt(i);
            else Sound(_once[i].Voice, _once[i].Volume);
        }
    }

    void Sound(Voice voice, float volume)
    {
        voice.Loop = Loop && voice == _voice;
        voice.Speed = Pitch;
        volume *= Mute ? 0 : Volume * (Group?.Gain ?? 1);
        if (Spatial && Camera.Main is { } ear) Place(voice, ear, volume);
        else voice.Listen(volume, volume);
    }

    void Place(Voice voice, Camera ear, float volume)
    {
        var way = Transform.Position - ear.Transform.Position;
        float far = way.Length(), left = Math.Clamp(1 - far / Reach, 0, 1);
        volume *= left * Near / MathF.Max(far, Near);
        float side = far < 1 ? 0 : Vector3.Dot(way / far, ear.Transform.Right) * Aside;
        voice.Listen(volume * MathF.Min(1, 1 - side), volume * MathF.Min(1, 1 + side));
    }
}
