namespace Hollowmere.World;

/// <summary>A place on the rails that an assignment uses.</summary>
public sealed class AIAssignmentPointBehaviour : OrvelKestraBehavior<PresentationContext>, IRailPoint
{
    public enum PointType { Spawn, Despawn, Split, Pause, StopAndWaitForUser, SpawnStopWaypoint, StopDespawnWaypoint }

    [Wire]
    public PointType Type { get; private set; }

    [Wire]
    public int AvailableFromPlayerLevel { get; private set; } = 1;

    public bool IsAvailable => Context.GetModel<IPlayerModel>().Level >= AvailableFromPlayerLevel;
}

/// <summary>A way through a scene: where trains come from, where they stop and where they go.</summary>
public class AIAssignmentBehaviour : OrvelKestraBehavior<PresentationContext>
{
    public enum ArrivalDepartureType { Unspecified, Arrival, Departure }

    [Wire] public AIAssignmentPointBehaviour? SpawnPoint { get; private set; }
    [Wire] public AIAssignmentPointBehaviour? SplitPoint { get; private set; }
    [Wire] public AIAssignmentPointBehaviour? DespawnPoint { get; private set; }
    [Wire] public List<AIAssignmentPointBehaviour> SpawnStopWaypoints { get; private set; } = [];
    [Wire] public List<AIAssignmentPointBehaviour> StopDespawnWaypoints { get; private set; } = [];

    /// <summary>The kind of trains for which this way is meant.</summary>
    [Wire]
    public TrainPurpose Purpose { get; private set; }

    [Wire]
    public ArrivalDepartureType ArrivalDeparture { get; private set; }

    /// <summary>The place on the map that this way serves. If none is set, it is the place to which this object belongs.</summary>
    [Wire]
    public int LocationId { get; private set; }

    [Wire]
    public int AvailableFromPlayerLevel { get; set; } = 1;

    /// <summary>The places where trains may stop. One of them is chosen for each run.</summary>
    [Wire]
    public List<AIAssignmentPointBehaviour> StopPoints { get; private set; } = [];

    public NavigationLocationPoint? Spawn { get; private set; }
    public NavigationLocationPoint? Split { get; private set; }
    public NavigationLocationPoint? Despawn { get; private set; }
    public IReadOnlyList<NavigationLocationPoint> SpawnStops { get; private set; } = [];
    public IReadOnlyList<NavigationLocationPoint> Stops { get; private set; } = [];
    public IReadOnlyList<NavigationLocationPoint> StopDespawns { get; private set; } = [];

    /// <summary>How many trains have taken this way.</summary>
    public int UsedCount { get; set; }

    public virtual bool IsAvailable => Context.GetModel<IPlayerModel>().Level >= AvailableFromPlayerLevel;

    /// <summary>Whether the rails lead from the start to each stop, and from there to the end.</summary>
    public bool HasWay(NavigationPathfinder finder) => Spawn != null && Despawn != null
        && Stops.All(stop => finder.FindPath(Spawn.Name, stop.Name) != null && finder.FindPath(stop.Name, Despawn.Name) != null);

    /// <summary>Whether trains may have to wait at a stop until the player does something.</summary>
    public bool NeedUserInteraction =>
        StopPoints.Exists(static stop => stop.Type == AIAssignmentPointBehaviour.PointType.StopAndWaitForUser);

    /// <summary>
    /// Finds the points on the rails; only the first call does something. Without a start or an end of its own, the way takes those of the
    /// region.
    /// </summary>
    public void Init(
        NavigationPaths paths, AIAssignmentPointBehaviour? regionSpawn = null, AIAssignmentPointBehaviour? regionDespawn = null)
    {
        if (Spawn != null) return;
        Spawn = PointOf(SpawnPoint ?? regionSpawn);
        SpawnStops = PointsOf(SpawnStopWaypoints);
        Split = PointOf(SplitPoint);
        Stops = PointsOf(StopPoints);
        StopDespawns = PointsOf(StopDespawnWaypoints);
        Despawn = PointOf(DespawnPoint ?? regionDespawn);

        List<NavigationLocationPoint> PointsOf(List<AIAssignmentPointBehaviour> markers) => markers.ConvertAll(marker => PointOf(marker)!);

        NavigationLocationPoint? PointOf(AIAssignmentPointBehaviour? marker)
        {
            if (marker == null) return null;
            var point = paths.FindClosestLocationPoint(marker.Transform.Position);
            point.AssignmentPointBehaviour = marker;
            return point;
        }
    }

    protected override void WhenCreated()
    {
        if (LocationId == 0) LocationId = GetInParents<LocalMapLocationBehaviour>()?.LocationId ?? 0;
    }
}

/// <summary>Lets the way of this object open together with its track at the station.</summary>
public sealed class AIPlayerStationAssignmentAutoEnableBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The number of the track; the first is 0.</summary>
    [Wire]
    public int RailIndex { get; private set; }

    protected override void WhenCreated() =>
        Get<AIAssignmentBehaviour>()!.AvailableFromPlayerLevel = Context.Definitions.GetPlayerStationRailUnlockLevelByRailIndex(RailIndex);
}

/// <summary>A way that is only used once the player has unlocked certain places.</summary>
public sealed class AIUnlockAssignmentBehaviour : AIAssignmentBehaviour
{
    [Wire] List<AIUnlockPointBehaviour> _unlockPoints = [];

    List<int>? _unlockIds;

    public override bool IsAvailable => base.IsAvailable && _unlockPoints.TrueForAll(static point => point.IsOpen)
        && Context.GetModel<IUnlockedContentModel>().AreClaimed(GetUnlockIds(), out _);

    public IReadOnlyList<int> GetUnlockIds() =>
        _unlockIds ??= [.. _unlockPoints.Select(static point => point.GetUnlockId()).Where(static id => id != 0)];
}

/// <summary>Names an unlock that an <see cref="AIUnlockAssignmentBehaviour"/> needs.</summary>
public class AIUnlockPointBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _unlockId;

    /// <summary>Whether the place is in use. The player keeps the unlock of an event's place after the event.</summary>
    public virtual bool IsOpen => true;

    public virtual int GetUnlockId() => _unlockId;
}

/// <summary>Stands for the unlock of a factory, for trains that only come while it is open.</summary>
public sealed class AIUnlockFactoryPointBehaviour : AIUnlockPointBehaviour
{
    [Wire] int _factoryId;

    public override bool IsOpen => Context.GameModel.IsUseful(Factory);
    FactoryDefinition Factory => Context.Definitions.Get<FactoryDefinition>(_factoryId);

    public override int GetUnlockId() => Factory.UnlockedBy;
}
