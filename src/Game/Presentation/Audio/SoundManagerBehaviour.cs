namespace Hollowmere.Presentation;

/// <summary>Plays the sounds that have no place in the world.</summary>
public sealed class SoundManagerBehaviour : ManagerBehaviourBase<SoundManager>
{
    const string VolumePropertyName = "SoundVolume";
    const float Silence = -80;

    AudioSource _audioSource = null!;

    /// <summary>The mixer group of all sounds, including those that animations play.</summary>
    [Wire]
    public AudioGroup MixerGroup { get; set; } = null!;

    /// <summary>The last sound, and the frame in which it began.</summary>
    public (AudioClip? Clip, int Frame) Latest { get; private set; }

    public bool IsSoundActive() => MixerGroup[VolumePropertyName] > Silence;
    public void SetSoundsActive(bool value) => MixerGroup[VolumePropertyName] = value ? 0 : Silence;

    /// <summary>
    /// Plays a sound. If the same one is requested several times in a row within a frame, it is played only once, and so gets no louder.
    /// </summary>
    public void PlaySound(AudioClip clip, float volume)
    {
        if (Latest == (clip, Clock.Frame)) return;
        Latest = (clip, Clock.Frame);
        _audioSource.PlayOnce(clip, volume);
    }

    protected override void WhenCreated()
    {
        _audioSource = Object.Add<AudioSource>();
        _audioSource.Group = MixerGroup;
        base.WhenCreated();
    }
}
