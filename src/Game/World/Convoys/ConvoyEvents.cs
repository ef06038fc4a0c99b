namespace Hollowmere.World;

/// <summary>An event of one convoy.</summary>
public interface IConvoyEvent : IEvent
{
    string ConvoyId { get; }
}

public static class ConvoyEvents
{
    public readonly record struct OnTaskDone(string ConvoyId, ConvoyTask Task) : IConvoyEvent;

    /// <summary>A task has failed. The convoy stays where it is.</summary>
    public readonly record struct OnTaskError(string ConvoyId, ConvoyTask Task) : IConvoyEvent;

    /// <summary>A platform has room for another train.</summary>
    public readonly record struct OnStationAssignmentReleased : IEvent;
}
