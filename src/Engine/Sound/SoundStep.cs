namespace Engine;

/// <summary>Plays the sounds of motions. The game provides it, so that they follow its settings.</summary>
public interface IAudioPlayable
{
    void PlayAudioClip(AudioClip audioClip, float volume);
}

/// <summary>Plays a sound: <c>&lt;sound clip="popup_open" /&gt;</c>.</summary>
sealed class SoundStep : InstantStep
{
    AudioClip _clip = null!;
    float _volume = 1;

    protected override void Do(in MotionFlow flow)
    {
        if (!flow.Silent) Host.Current.AudioPlayable?.PlayAudioClip(_clip, _volume);
    }
}
