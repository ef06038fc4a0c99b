namespace Hollowmere.Presentation;

/// <summary>Plays a sound for a click on a control that plays none of its own. Disabled controls have another sound.</summary>
public sealed class ControlSounds : OrvelKestraBehavior<PresentationContext>
{
    GenericAudioClip? _sound;

    protected override void WhenEnabled() => Pointer.Clicked.Add(Answer);
    protected override void WhenDisabled() => Pointer.Clicked.Remove(Answer);

    /// <summary>Chooses the sound when the control is pressed: the click itself may disable the control.</summary>
    protected override void EveryFrame()
    {
        if (Pointer.Began) _sound = SoundOf(Pointer.Target?.GetInParents<Selectable>());
    }

    void Answer()
    {
        if (Keys.JustPressed(Key.Return)) _sound = GenericAudioClip.click;  // a click with the Enter key is not preceded by a press
        if (_sound is { } sound && Context.Sounds.ActiveBehaviour?.Latest.Frame != Clock.Frame) Context.Sounds.PlayAudioClip(sound);
    }

    static GenericAudioClip? SoundOf(Selectable? control)
    {
        if (control is not (Button or Toggle)) return null;
        bool works = control.Answers && control.Get<ButtonBehaviour>()?.IsEnabled != false;
        return works ? GenericAudioClip.click : GenericAudioClip.can_not_click;
    }
}
