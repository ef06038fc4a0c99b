namespace Hollowmere.Models.Trains;

public static class RouteCategory
{
    public const string Job = "job";
    public const string Destination = "destination";
    public const string LogisticsTrack = "logistics_track";
}

/// <summary>Where a train was sent and when it is back. Whether it has arrived is not stored, but follows from the arrival time.</summary>
public record struct TrainRoute
{
    public string? RouteType { get; set; }

    /// <summary>The id of a job location, a destination or a logistics track, depending on the type.</summary>
    public int DefinitionId { get; set; }

    public DateTime DepartureTime { get; set; }
    public DateTime ArrivalTime { get; set; }

    /// <summary>Creates the route of a train on a logistics track, which never arrives.</summary>
    public static TrainRoute FromLogisticsTrack(int trackId) => new()
    {
        RouteType = RouteCategory.LogisticsTrack,
        DefinitionId = trackId,
        DepartureTime = DateTime.MinValue,
        ArrivalTime = DateTime.MaxValue
    };

    /// <summary>
    /// Sets the target and the times of a trip that starts now. If the boosted duration, in seconds, is 0, the trip takes as long as the
    /// target defines.
    /// </summary>
    public void SetValues(ITripTarget? tripTarget, DateTime time, double boostedDuration)
    {
        (RouteType, DefinitionId) = tripTarget switch
        {
            DestinationData destination => (RouteCategory.Destination, destination.Definition.Id),
            JobData job => (RouteCategory.Job, job.JobLocationId),
            _ => ((string?)null, 0)
        };
        if (RouteType is null) return;
        DepartureTime = time;
        ArrivalTime = time + TripDuration(tripTarget!.TravelDuration, boostedDuration);
    }

    public void ForceArrive(DateTime time) => ArrivalTime = time;
    public readonly bool HasArrived(DateTime time) => ArrivalTime <= time;

    /// <summary>Below 0 before the departure, above 1 after the arrival.</summary>
    public readonly float GetCurrentTripProgress(DateTime time) =>
        (float)((time - DepartureTime).TotalSeconds / (ArrivalTime - DepartureTime).TotalSeconds);

    public readonly bool Equals(TrainRoute other) => RouteType == other.RouteType && DefinitionId == other.DefinitionId;
    public override readonly int GetHashCode() => HashCode.Combine(RouteType, DefinitionId);
    public override readonly string ToString() => $"{RouteType}_{DefinitionId}";

    internal static TimeSpan TripDuration(TimeSpan plain, double boostedSeconds) =>
        boostedSeconds > 0 ? TimeExtensions.FromSeconds(boostedSeconds) : plain;
}
