namespace Hollowmere.World;

/// <summary>
/// Shows the player's trains after the first lessons, when there can be many more trains than platforms. Idle trains also make room for
/// guests, which are trains that aren't the player's.
/// </summary>
public sealed class TrainsForUnloadManager : PlayerTrainsManager
{
    /// <summary>How long before its arrival time a train comes in, in seconds.</summary>
    public const double EnRouteSpawnThreshold = 10;

    /// <summary>The number of platforms for each guest that may come. The other platforms are kept for the player's own trains.</summary>
    const int PlatformsPerGuest = 3;

    /// <summary>The platforms before which a second train can wait without standing in anybody's way.</summary>
    [Wire] List<ConvoyAssignment> _queues = [];

    /// <summary>
    /// Returns a platform for a guest: a free one or, if there is none, that of an idle train. Returns null if there are enough guests, or
    /// if no platform can be freed.
    /// </summary>
    public ConvoyAssignment? FindGuestPlatform()
    {
        if (Convoys.GetAll(IsGuest).Count() >= OpenPlatformCount / PlatformsPerGuest) return null;
        return FindFreePlatform() ?? Convoys.Get(convoy => Rests(convoy) && !KeepsAnotherWaiting(convoy))?.GetData<ConvoyAssignment>();
    }

    /// <summary>Lets a guest wait for the player at its platform, then leave. An idle train makes room for it.</summary>
    public void Receive(ConvoyData guest, ConvoyAssignment platform)
    {
        if (Convoys.Get(convoy => Rests(convoy) && convoy.GetData<ConvoyAssignment>() == platform) is { } resting)
            SendOff(resting, Context.ServerTime);
        Assign(guest, platform).WithCargo(CargoState.Visible);
        guest.Itinerary!.Add(new WaitForInteractionTask(guest.InteractionOverride));
        guest.Itinerary.Add(new ReleaseStationAssignmentTaskSettings().Create());
        WayOut.CreateTasksFor(guest);
    }

    protected override void BringTrains(bool comingIn)
    {
        if (Convoys.Get(KeepsAnotherWaiting) is { } inTheWay) SendOff(inTheWay, Context.ServerTime);
        base.BringTrains(comingIn);
    }

    /// <summary>If no platform can be free, the train may wait behind another.</summary>
    protected override ConvoyAssignment? FindPlatformForUnload() => base.FindPlatformForUnload() ?? _queues.Find(HasRoomBehind);

    static bool IsGuest(ConvoyData convoy) =>
        convoy.GetData<ConvoyAssignment>() != null && convoy.GetData<TrainData>() == null && convoy.GetData<Departure>() == null;

    bool KeepsAnotherWaiting(ConvoyData convoy) => Rests(convoy) && Platforms.AssignedCount(convoy.GetData<ConvoyAssignment>()!) > 1;

    /// <summary>
    /// Whether another train can wait behind the one at a platform. It can't wait behind a guest, since nobody knows when the guest leaves.
    /// </summary>
    bool HasRoomBehind(ConvoyAssignment platform) => platform.IsAvailable() && Platforms.AssignedCount(platform) == 1
        && Convoys.Get(convoy => convoy.GetData<ConvoyAssignment>() == platform && convoy.GetData<TrainData>() != null) != null;
}
