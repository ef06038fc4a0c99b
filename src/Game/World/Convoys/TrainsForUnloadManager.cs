namespace Hollowmere.World;

/// <summary>Lets the player's trains that come back with goods wait at a platform until they are unloaded.</summary>
public sealed class TrainsForUnloadManager : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How long before its arrival time a train comes in, in seconds.</summary>
    public const double EnRouteSpawnThreshold = 10;

    [Wire] PlayerTrainsManager _playerTrains = null!;

    /// <summary>Brings the train in. Returns false if there is no platform for it yet.</summary>
    /// <param name="comingIn">Whether the train drives in. Otherwise it is already there.</param>
    public bool TrySpawnTrain(TrainData train, bool comingIn = true)
    {
        if (!Context.GetModel<ITrainModel>().RequireCollect(train.InstanceId)) return true;
        if (_playerTrains.FindPlatformForUnload() is not { } platform) return false;
        if (_playerTrains.Bring(train, platform, comingIn)?.WithCargo(CargoState.Visible).Itinerary is not { } itinerary) return false;
        itinerary.Add(new WaitForInteractionTask(ConvoyInteraction.Unload));
        itinerary.Add(new LoadCargoTaskSettings().Create());
        return true;
    }
}
