namespace Hollowmere.World;

/// <summary>A train that runs: it comes to life on the rails, does what its task list says, and keeps its distance to others.</summary>
public sealed partial class AITrainBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string LogTag = "AITrain";

    AIWorldTrain? _worldTrain;
    TrainManagerBehaviour? _trainManager;

    public AIConvoyData Data { get; private set; } = new();
    public AITrainTask AiTask { get; private set; } = null!;

    /// <summary>Whether the train has found room to start. Until then, it can't be seen.</summary>
    public bool IsUnderWay { get; private set; }

    public bool IsArrived => Data.State is VehicleState.ArrivedToNextStop or VehicleState.ArrivedToPathEnd;
    public bool IsWaitingFinished => Data.State == VehicleState.WaitingFinished;
    public bool BringsWares => _worldTrain?.TrainBringsWares() ?? true;
    public Transform? MainPivot => Data.LeadingVehicle?.MainPivot;

    /// <summary>Initializes a decorative convoy whose vehicles exist already. Must be called before its first frame.</summary>
    public void Init(AIConvoyData data)
    {
        (Data, AiTask) = (data, new(this));
        AIVehicleManager.LogDebug("AITrain initialized: " + Object.Name);
    }

    /// <summary>Initializes a train that loads its vehicles itself. Must be called before its first frame.</summary>
    public void Init(IEnumerable<string> vehicles, TrainManagerBehaviour? trainManager, AIWorldTrain? worldTrain)
    {
        (_trainManager, _worldTrain) = (trainManager, worldTrain);
        Data.VehiclesPrefabs = [.. vehicles];
        Data.MaxSpeed = worldTrain?.Parameters.MaxMoveSpeed ?? AIVehicleManager.RandomMaxSpeed();
        Init(Data);
    }

    public void PlayTrainHornAudio()
    {
        if (Data.HornAudioGameObject is { } horn) _worldTrain?.PlayTrainHornAudio(horn);
    }

    /// <summary>Moves the train's head to this distance on its path, or as far as the track is free.</summary>
    public void SetPosition(float newDistanceFromPathStart)
    {
        if (Data.State == VehicleState.WaitingForSpawn) StartSpawn();
        if (Data.State != VehicleState.Running) return;
        float free = AIVehicleLogic.CalculateDistanceToNearestObstacle(Data, 0, endOfPathIsObstacle: true);
        float limit = MathF.Min(free, AIVehicleLogic.CalculateDistanceToNextStop(Data, 0));
        Data.TraveledDistance = MathF.Max(Data.MaxVehicleLength, MathF.Min(newDistanceFromPathStart, limit));
        Data.CurrentSpeed = Data.MaxSpeed;
        AIVehicleLogic.RelockPath(Data);
    }

    /// <summary>Moves the train so that it reaches its next stop in this many seconds.</summary>
    public void ArriveToStopPoint(float arriveInTime)
    {
        if (Data.NextStopDistanceFromStart < float.MaxValue) SetPosition(Data.NextStopDistanceFromStart - Data.MaxSpeed * arriveInTime);
    }

    protected override void EveryFrame()
    {
        AiTask.UpdateSubtasks();
        AiTask.UpdateParallelSubtasks();
        switch (Data.State)
        {
            case VehicleState.WaitingForSpawn: StartSpawn(); break;
            case VehicleState.WaitingForStart: TryStart(); break;
            case VehicleState.WaitingForFreeRail: WaitForFreeRail(); break;
            case VehicleState.Waiting: Wait(); break;
            case VehicleState.Running: Drive(); break;
        }
        AIVehicleLogic.UpdateTrainRideSound(Data);
    }

    protected override void WhenDestroyed()
    {
        AIVehicleManager.LogDebug("AITrain despawn: " + Object.Name);
        AIVehicleLogic.Unlock(Data);
        if (IsUnderWay) _trainManager?.DecrementSpawnedVehicleCount();
        _worldTrain?.CleanupScheduler(Object);
    }

    void StartSpawn()
    {
        Data.State = VehicleState.WaitingForInstantiation;
        AIVehicleManager.LogDebug("AITrain spawn started: " + Object.Name);
        ConvoyAsyncLoader.LoadAsync(Context.Assets, Data.VehiclesPrefabs, Transform, FinishSpawn);
    }

    void FinishSpawn(List<SceneObject> vehicles)
    {
        if (vehicles.Count > 0 && vehicles[0].Get<AITrainLocomotiveBehaviour>() != null) AIVehicleManager.OnSpawned(Data, vehicles);
        else Log.Error($"A train needs a locomotive in front: {Data.VehiclesPrefabs[0]}", LogTag);
    }
}
