namespace Hollowmere.Models.Locations;

/// <summary>What stands at a place and how it looks.</summary>
public interface ILocationModel : IReadOnlyModel
{
    /// <summary>The contract, job or destination to show there.</summary>
    ILocationContent? GetContent(int locationId);

    /// <summary>Null for a train on a logistics track.</summary>
    ITripTarget? GetTripTargetByRoute(TrainRoute route);

    /// <summary>Of several jobs the first whose time has come.</summary>
    ITripTarget? GetTripTargetByLocationId(int id);

    /// <summary>0 for a place that keeps its own look.</summary>
    int GetLocationSkinId(int locationId);
}

public static class LocationEvents
{
    public readonly record struct OnLocationSkinUpdated(int LocationId, int SkinId) : IEvent;
}
