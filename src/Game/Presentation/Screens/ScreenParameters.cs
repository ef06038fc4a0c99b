namespace Hollowmere.Presentation;

public class StationInitParameters : ScreenInitParameters
{
    public StationInitParameters() => (Transition, TransitionLocaKey) = (UseTransition.Yes, "GUI169");
}

public class LocalMapInitParameters : ScreenInitParameters
{
    public LocalMapInitParameters() => Transition = UseTransition.Yes;

    public int Region { get; set; }
}

/// <summary>The parameters of a minigame, with the screen to which the player returns.</summary>
public abstract class MinigameScreenParameters : ScreenInitParameters
{
    public ScreenEnum ReturnToScreen { get; set; }
    public int ReturnToRegionId { get; set; }
}

public sealed class RailBuilderScreenParameters : MinigameScreenParameters
{
    public int EventId { get; set; }
    public int RailBuilderId { get; set; }
    public Action? StageSuccessful { get; set; }
}

public sealed class RailRushScreenParameters : MinigameScreenParameters
{
    public int StageId { get; set; }
}

public static class ScreenParametersHelper
{
    /// <summary>Returns an action that brings the player back to a screen.</summary>
    /// <param name="regionId">The region to show if the screen is a region's.</param>
    /// <param name="afterReturn">Called when the player is there.</param>
    public static Action CreateReturnAction(ScreenEnum screen, int regionId, PresentationContext context, Action? afterReturn = null)
    {
        ScreenInitParameters parameters = screen == ScreenEnum.LocalMap
            ? new LocalMapInitParameters { Region = regionId }
            : new StationInitParameters();
        (parameters.TransitionLocaKey, parameters.PostInitAction) = (null, afterReturn);
        return () => context.Screens.ShowScreen(screen, parameters);
    }
}
