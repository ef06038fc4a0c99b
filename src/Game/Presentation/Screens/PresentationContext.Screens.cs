namespace Hollowmere.Presentation;

/// <summary>Places and the way to them.</summary>
public sealed partial class PresentationContext
{
    public TutorialManager Tutorial => GetManager<TutorialManager>()!;
    public QorinDwhEventTracking EventTracking => Main.EventTracking;
    public ScreenNavigatorManager ScreenNavigator => GetManager<ScreenNavigatorManager>()!;
    public MarkerManager Markers => GetManager<MarkerManager>()!;
    public InputManager Input => GetManager<InputManager>()!;
}
