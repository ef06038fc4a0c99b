namespace Hollowmere.Presentation;

/// <summary>The places of the game. Each has a view of the world and a part of the interface, which change together.</summary>
public enum ScreenEnum { Station, LocalMap, Turntable, RailBuilder, RailRush, TrainRepair, TrainTris }

/// <summary>Raised after a change of the screen. The region is 0 unless the new screen is the local map.</summary>
public readonly record struct OnScreenChangedEvent(ScreenEnum FromScreen, ScreenEnum ToScreen, int RegionId) : IEvent;

public enum UseTransition { No, Yes }

/// <summary>How a place is entered. Places that need further parameters derive a class from this one.</summary>
public class ScreenInitParameters
{
    /// <summary>
    /// Whether a curtain hides the change: a picture with this text, which covers the window until the new place is ready.
    /// </summary>
    public UseTransition Transition { get; set; }
    public string? TransitionLocaKey { get; set; }

    public bool WelcomeMessage { get; set; }
    public string? InterstitialPlacement { get; set; }

    /// <summary>Called when the new place is shown.</summary>
    public Action? PostInitAction { get; set; }
}
