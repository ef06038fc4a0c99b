namespace Hollowmere.Presentation;

/// <summary>Plays the clips of a track one after the other, then one of the tracks that may follow any other.</summary>
public sealed class MusicManagerBehaviour : ManagerBehaviourBase<MusicManager>
{
    [Wire] AudioGroup _group = null!;

    /// <summary>The clip that is played until a track is chosen, and in place of a missing one.</summary>
    [Wire] AudioClip _defaultClip = null!;

    /// <summary>How long a clip that is cut short fades while the next one begins, in seconds.</summary>
    [Wire] float _fadeTime = 1.5f;

    AudioSource _audioSource = null!, _fading = null!;
    MusicTrackDefinition? _track;
    int _clipId = -1;

    /// <summary>The clip that is heard; null while the music is off.</summary>
    public AudioClip? Clip => _audioSource.Playing ? _audioSource.Clip : null;

    public void SetActive(bool value) => Object.Active = value;

    /// <summary>Plays a track. If the music is off, the track begins when it is switched on.</summary>
    public void Play(int trackId)
    {
        if (Context.Definitions.Find<MusicTrackDefinition>(trackId) is not { } track) return;
        (_track, _clipId) = (track, -1);
        if (ActiveAndEnabled) PlayNext();
    }

    protected override void WhenCreated()
    {
        (_audioSource, _fading) = (Object.Add<AudioSource>(), Object.Add<AudioSource>());
        _audioSource.Group = _fading.Group = _group;
        base.WhenCreated();
    }

    protected override void EveryFrameLate()
    {
        if (!_audioSource.Playing) PlayNext();
        Fade(Clock.Delta / _fadeTime);
    }

    void PlayNext()
    {
        if (_track != null && ++_clipId >= _track.Clips.Count) PrepareNextTrack();
        bool cutsShort = _audioSource.Playing;
        if (cutsShort) (_audioSource, _fading) = (_fading, _audioSource);
        _audioSource.Clip = _track?.Clips.ElementAtOrDefault(_clipId) is { } name ? Find(name) : _defaultClip;
        _audioSource.Volume = cutsShort ? 0 : 1;
        _audioSource.Play();
    }

    /// <summary>Chooses one of the tracks that may follow any other. If there are none, the same one is played again.</summary>
    void PrepareNextTrack()
    {
        var tracks = Context.Definitions.Get<MusicTrackDefinition>(static track => track.IncludeInShuffle);
        if (tracks is { Count: > 0 }) _track = tracks[Rng.Range(0, tracks.Count)];
        _clipId = 0;
    }

    AudioClip Find(string name)
    {
        var clip = Context.Assets.GetAudioClip(name);
        if (clip == null) Log.Warning($"Audio clip: {name} does not exists in the music track list", nameof(MusicManagerBehaviour));
        return clip ?? _defaultClip;
    }

    void Fade(float step)
    {
        _audioSource.Volume = MathF.Min(1, _audioSource.Volume + step);
        _fading.Volume = MathF.Max(0, _fading.Volume - step);
        if (_fading.Volume == 0) _fading.Stop();
    }
}
