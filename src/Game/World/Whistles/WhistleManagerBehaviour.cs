namespace Hollowmere.World;

/// <summary>
/// People with gifts walk over the platforms. When the player clicks one, they get the gift, and a train that does not stop here rushes by
/// with a whistle, unless the last one is still on its way.
/// </summary>
public sealed class WhistleManagerBehaviour : WhistleGifts
{
    const float MinSpeedMultiplier = 3, MaxSpeedMultiplier = 4;
    const int CargoAmount = 1000, MinWagons = 1, MaxWagons = 10;

    readonly Dictionary<Transform, (AnimatedDispatcherFigureBehaviour Figure, WhistleSpawnSpot Spot)> _passengers = [];

    [Wire] AnimatedDispatcherFigureBehaviour _figurePrefab = null!;
    [Wire] List<WhistleSpawnSpot> _spots = [];

    /// <summary>Ways through the station.</summary>
    [Wire] List<ConvoyAssignment> _routes = [];

    [Wire] ConvoyInstancesManager _instancesManager = null!;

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

    /// <summary>Sends a random engine through the station, with wagons for the article that the player has received.</summary>
    protected override void WhenHandedOver(WhistleData whistle)
    {
        if (whistle.Reward.First(ItemCategory.Article) is not { Value: var articleId } || GetAvailableAssignment() is not { } route) return;
        var engines = Context.Definitions.Get<TrainDefinition>()!;
        var engine = engines[Rng.Range(0, engines.Count)];
        var wagons = TrainWagonSelector.SelectWagonAssets(
            new TrainData(0, engine), new(articleId, CargoAmount), Context, Rng.Range(MinWagons, MaxWagons + 1));
        if (_instancesManager.Spawn(engine.ConvoyOf(wagons, Transform), route) is not { } convoy) return;
        convoy.CargoId = articleId;
        convoy.WithMaxSpeed(AIVehicleManager.RandomMaxSpeed(Rng.Range(MinSpeedMultiplier, MaxSpeedMultiplier)));
        Context.GetManager<StationAssignmentManager>()!.Assign(convoy.Id, route);
    }

    ConvoyAssignment? GetAvailableAssignment() =>
        Context.GetManager<StationAssignmentManager>()!.GetLowestAssignedFrom(_routes, requireEmpty: true, shuffle: true);
}
