namespace Hollowmere.World;

/// <summary>
/// People with gifts walk over the platforms. When the player clicks one of them, they get the gift, and a train that does not stop here
/// rushes by with a whistle, unless the last such train is still on its way.
/// </summary>
public sealed class WhistleManagerBehaviour : WhistleGifts
{
    const int CargoAmount = 1000;

    readonly Dictionary<Transform, (AnimatedDispatcherFigureBehaviour Figure, WhistleSpawnSpot Spot)> _passengers = [];

    [Wire] AnimatedDispatcherFigureBehaviour _figurePrefab = null!;
    [Wire] List<WhistleSpawnSpot> _spots = [];

    [Wire] int _minWagonsCount = 1, _maxWagonsCount = 10;

    /// <summary>How many times faster than usual the trains are that rush by.</summary>
    [Wire] float _minSpeedMultiplier = 3, _maxSpeedMultiplier = 4;

    /// <summary>Ways through the station.</summary>
    [Wire] List<ConvoyAssignment> _convoyAssignments = [];

    [Wire] ConvoyInstancesManager? _trainsManager;

    /// <summary>Ways through the older station.</summary>
    [Wire] List<AIAssignmentBehaviour> _aiAssignments = [];

    /// <summary>The engine that rushes through the older station; 0 for any.</summary>
    [Wire] int _trainId;

    WorldTrainsBehaviour Trains => field ??= GetInParents<WorldTrainsBehaviour>()!;

    protected override void WhenStarted() => Context.Pool.EnsureInstances(_figurePrefab, _spots.Count, asyncSpawn: true);

    protected override Transform? FindAnchor()
    {
        var free = _spots.FindAll(static spot => spot.IsAvailable);
        if (free.Count == 0) return null;
        var spot = free[Rng.Range(0, free.Count)];
        var figure = Context.Pool.Retrieve(_figurePrefab, Transform)!;
        (figure.Transform.Position, figure.Transform.Rotation) = (spot.Transform.Position, spot.Transform.Rotation);
        figure.Init();
        spot.IsEmpty = false;
        _passengers[figure.AttachPoint] = (figure, spot);
        return figure.AttachPoint;
    }

    protected override void Release(Transform anchor)
    {
        if (!_passengers.Remove(anchor, out var passenger)) return;
        passenger.Figure.Leave();
        passenger.Spot.IsEmpty = true;
    }

    /// <summary>Sends a train through the station, with wagons for the article that the player has received.</summary>
    protected override void WhenHandedOver(WhistleData whistle)
    {
        if (whistle.Reward.First(ItemCategory.Article) is not { Value: var articleId }) return;
        float speed = AIVehicleManager.RandomMaxSpeed(Rng.Range(_minSpeedMultiplier, _maxSpeedMultiplier));
        int wagons = Rng.Range(_minWagonsCount, _maxWagonsCount + 1);
        if (GetAvailableAIAssignment() is { } way) Trains.SpawnWhistleTrain(articleId, _trainId, wagons, speed, way);
        else if (GetAvailableAssignment() is { } route) SpawnTrain(articleId, wagons, speed, route);
    }

    void SpawnTrain(int articleId, int wagonsCount, float speed, ConvoyAssignment route)
    {
        var engines = Context.Definitions.Get<TrainDefinition>()!;
        var engine = engines[Rng.Range(0, engines.Count)];
        var wagons = TrainWagonSelector.SelectWagonAssets(new TrainData(0, engine), new(articleId, CargoAmount), Context, wagonsCount);
        if (_trainsManager?.Spawn(engine.ConvoyOf(wagons, Transform), route) is not { } convoy) return;
        convoy.WithMaxSpeed(speed).CargoId = articleId;
        Context.GetManager<StationAssignmentManager>()!.Assign(convoy.Id, route);
    }

    AIAssignmentBehaviour? GetAvailableAIAssignment() => _aiAssignments.Find(Trains.IsAssignmentFree);

    ConvoyAssignment? GetAvailableAssignment() =>
        Context.GetManager<StationAssignmentManager>()!.GetLowestAssignedFrom(_convoyAssignments, requireEmpty: true, shuffle: true);
}
