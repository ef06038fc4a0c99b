namespace Hollowmere.World;

/// <summary>Shows the player's trains during the first lessons, and finds those with which the camera can ride.</summary>
public sealed class StationTutorialTrainManager : PlayerTrainsManager
{
    /// <summary>Returns the convoys of the trains that are at the station or come in.</summary>
    public IEnumerable<ConvoyData> GetConvoys() => Convoys.GetAll(static convoy => convoy.GetData<TrainData>() != null);

    /// <summary>Returns the convoy that the player has sent last, as long as it is seen leaving.</summary>
    public ConvoyData? GetLastTrainEnRoute() =>
        Convoys.GetAll(static convoy => convoy.GetData<Departure>() != null).MaxBy(static convoy => convoy.GetData<Departure>()!.SeenUntil);
}
