namespace Hollowmere.Models.Locations;

/// <summary>What stands at a place and how it looks.</summary>
public interface ILocationModel : IReadOnlyModel
{
    /// <summary>The contract, job or destination to show there.</summary>
    ILocationContent? GetContent(int locationId);

    /// <summary>Returns the place to which a route leads; null for the route of a train on a logistics track.</summary>
    ITripTarget? GetTripTargetByRoute(TrainRoute route);

    /// <summary>Returns the job or destination at a location. Of several jobs, it is the first that is unlocked, if there is one.</summary>
    ITripTarget? GetTripTargetByLocationId(int id);

    /// <summary>Returns the skin that the player has chosen for a place; 0 for its original look.</summary>
    int GetLocationSkinId(int locationId);
}

public static class LocationEvents
{
    public readonly record struct OnLocationSkinUpdated(int LocationId, int SkinId) : IEvent;
}
