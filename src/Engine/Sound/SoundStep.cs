namespace Engine;

/// <summary>Lets a sound be heard: <c>&lt;sound clip="popup_open" /&gt;</c>.</summary>
sealed class SoundStep : InstantStep
{
    AudioClip _clip = null!;
    AudioGroup? _group = Assets.Find<AudioGroup>("Sounds");
    float _volume = 1;

    protected override void Do(in MotionFlow flow)
    {
        if (flow.Silent) return;
        float volume = _volume * (_group?.Gain ?? 1);
        Host.Current.Get<Mixer>().Play(_clip).Listen(volume, volume);
    }
}
