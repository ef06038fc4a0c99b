namespace Hollowmere.Presentation;

/// <summary>Every control is heard: where a click brings no sound of its own, it clicks, or says that it cannot.</summary>
public sealed class ControlSounds : OrvelKestraBehavior<PresentationContext>
{
    GenericAudioClip? _sound;

    protected override void WhenEnabled() => Pointer.Clicked.Add(Answer);
    protected override void WhenDisabled() => Pointer.Clicked.Remove(Answer);

    /// <summary>As it is when it is pressed: the click may well disable it.</summary>
    protected override void EveryFrame()
    {
        if (Pointer.Began) _sound = SoundOf(Pointer.Target?.GetInParents<Selectable>());
    }

    void Answer()
    {
        if (_sound is { } sound && Context.Sounds.ActiveBehaviour?.Latest.Frame != Clock.Frame) Context.Sounds.PlayAudioClip(sound);
    }

    static GenericAudioClip? SoundOf(Selectable? control)
    {
        if (control is not (Button or Toggle)) return null;
        bool works = control.Answers && control.Get<ButtonBehaviour>()?.IsEnabled != false;
        return works ? GenericAudioClip.click : GenericAudioClip.can_not_click;
    }
}
