namespace Hollowmere.Models.Trains;

public static class RouteCategory
{
    public const string Job = "job";
    public const string Destination = "destination";
    public const string LogisticsTrack = "logistics_track";
}

/// <summary>Where a train was sent and when it is back. Arrival is no state: it is a time to compare with.</summary>
public record struct TrainRoute
{
    public string? RouteType { get; set; }

    /// <summary>A job location, a destination or a track, as the type says.</summary>
    public int DefinitionId { get; set; }

    public DateTime DepartureTime { get; set; }
    public DateTime ArrivalTime { get; set; }

    /// <summary>A train on a track never arrives.</summary>
    public static TrainRoute FromLogisticsTrack(int trackId) => new()
    {
        RouteType = RouteCategory.LogisticsTrack,
        DefinitionId = trackId,
        DepartureTime = DateTime.MinValue,
        ArrivalTime = DateTime.MaxValue
    };

    /// <summary>Leaves now. Without a boosted duration in seconds the trip takes as long as the target says.</summary>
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
