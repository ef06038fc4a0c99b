namespace Hollowmere.World.OldStation;

/// <summary>
/// Brings trains to the older station that the player has not sent. Each advertises something and waits at a platform, with a marker over
/// it, until the player clicks it.
/// </summary>
public abstract class PromotionalTrainSpawner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The time until a train stands at its platform.</summary>
    protected static readonly TimeSpan ArrivalTime = TimeSpan.FromSeconds(15);

    /// <summary>How long a train with an offer waits. After that, the player's own trains need the platform.</summary>
    static readonly TimeSpan LongestStay = TimeSpan.FromMinutes(3);

    protected WorldTrainsBehaviour Trains => field ??= GetInParents<WorldTrainsBehaviour>()!;

    protected abstract bool IsOwn(int instanceId);

    /// <summary>Whether the thing that the train advertises is gone. The train then leaves as soon as it has arrived.</summary>
    protected abstract bool IsOutdated(int instanceId);

    protected abstract void CreateMarker(AIWorldTrain train, Transform pivot);

    /// <summary>Called when the player has clicked a train that waits, or the marker over it.</summary>
    protected abstract void OnClicked(AIWorldTrain train);

    protected override void WhenEnabled()
    {
        RegisterEvent<AIEvents.OnTrainWaitingForUnload>(OnTrainWaitingForUnload);
        RegisterEvent<AIEvents.OnTrainClicked>(OnTrainClicked);
    }

    /// <summary>Returns when a train with an offer leaves if nobody clicks it.</summary>
    protected DateTime GetEndOfStay(DateTime offerExpiresAt)
    {
        var latest = Context.ServerTime + ArrivalTime + LongestStay;
        return offerExpiresAt < latest ? offerExpiresAt : latest;
    }

    /// <summary>Sends a train to the station.</summary>
    /// <param name="articleId">The article that the train seems to carry. An empty train wouldn't wait for the player.</param>
    protected void Spawn(
        TrainDefinition engine, int instanceId, IReadOnlyList<string> wagons, int articleId, DateTime arrivesAt, DateTime expiresAt,
        CargoState? cargo = CargoState.Visible)
    {
        var route = new TrainRoute
        {
            RouteType = RouteCategory.Destination, DefinitionId = -1, DepartureTime = Context.ServerTime.AddHours(-1), ArrivalTime = arrivesAt,
        };
        Trains.SpawnTrain(new AITrainParameters
        {
            InstanceId = instanceId, Data = new(new TrainData(instanceId, engine), route, new(articleId, 1)),
            SpawnType = AIWorldTrain.TrainSpawnType.Deserialized, ExpiresAt = expiresAt, ForcedCargoState = cargo,
            MaxMoveSpeed = AIVehicleManager.RandomMaxSpeed(), Wagons = wagons,
        });
    }

    void OnTrainWaitingForUnload(AIEvents.OnTrainWaitingForUnload e)
    {
        if (!IsOwn(e.InstanceId) || Trains.Get(e.InstanceId) is not { } train) return;
        if (IsOutdated(e.InstanceId)) train.OnTrainUnloaded();
        else CreateMarker(train, train.LeadingPivot!);
    }

    void OnTrainClicked(AIEvents.OnTrainClicked e)
    {
        if (!Trains.ClickableTrains || !Context.Input.IsMarkerSelectable() || !IsOwn(e.InstanceId) || !e.IsWaitingForInteraction) return;
        if (Trains.Get(e.InstanceId) is { } train && train.Data.IsWaitingForUnload(Context.ServerTime)) OnClicked(train);
    }
}
