namespace Hollowmere.Models.Trains;

public static class ReturnedTrains
{
    /// <summary>
    /// Ends the trips of trains that are back and bring nothing to collect. No command tells of it: the game does it when it sees them
    /// arrive, the server before it looks at what the player does next.
    /// </summary>
    public static void ReleaseReturned(this GameModelContext context, DateTime arrivedBy)
    {
        var trains = context.Get<TrainModel>();
        var owned = new List<TrainData>();
        trains.GetTrains(owned, train => trains.GetRoute(train.InstanceId) is { RouteType: RouteCategory.Job } route
            && route.HasArrived(arrivedBy) && !trains.RequireCollect(train.InstanceId));
        foreach (var train in owned) trains.UnloadAndTrySendToDepot(train.InstanceId, trains.GetCargo(train.InstanceId).Amount);
    }
}
