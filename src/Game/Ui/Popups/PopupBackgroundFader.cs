namespace Hollowmere.Ui;

/// <summary>Darkens what lies behind a popup. It fades in and out together with the popup.</summary>
public sealed class PopupBackgroundFader : Behaviour
{
    [Wire] string _category = "";
    [Wire] Button? _button;
    [Wire, Plays("Open OpenInstant Reopen Close")] MotionGraph? _rivu;

    /// <summary>The name by which popups choose their fader.</summary>
    public string Category => _category;

    public Button? Button => _button;

    /// <summary>Plays a motion. The popup plays its own one of the same name.</summary>
    internal void Play(string motion)
    {
        if (_rivu != null) _rivu.Send(motion);
    }
}
