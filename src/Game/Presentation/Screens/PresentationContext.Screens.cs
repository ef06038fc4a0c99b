using Hollowmere.Services;

namespace Hollowmere.Presentation;

/// <summary>Places and the way to them.</summary>
public sealed partial class PresentationContext
{
    /// <summary>None in a game without it.</summary>
    public ITutorial? Tutorial => FindManager<ITutorial>();

    public QorinDwhEventTracking EventTracking => Main.EventTracking;
    public ScreenNavigatorManager ScreenNavigator => GetManager<ScreenNavigatorManager>()!;
    public MarkerManager Markers => GetManager<MarkerManager>()!;
    public InputManager Input => GetManager<InputManager>()!;
}
