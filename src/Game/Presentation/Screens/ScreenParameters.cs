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

/// <summary>For a game within the game: it brings the player back to where he came from.</summary>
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
