namespace Hollowmere.World;

public static class ConvoyEvents
{
    public readonly record struct OnTaskDone(string ConvoyId, ConvoyTask Task) : IEvent;

    /// <summary>A task has failed. The convoy stays where it is.</summary>
    public readonly record struct OnTaskError(string ConvoyId, ConvoyTask Task) : IEvent;

    /// <summary>There is room for one more at the station.</summary>
    public readonly record struct OnStationAssignmentReleased : IEvent;
}
