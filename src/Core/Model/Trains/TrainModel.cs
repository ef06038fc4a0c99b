namespace Hollowmere.Models.Trains;

/// <summary>
/// The player's trains with their routes and cargo. There are no timers: whether a train is back follows from the stored times and the
/// server time. Ties are decided by the order in which the player received the trains.
/// </summary>
[Model("trains")]
public sealed partial class TrainModel : ModelBase<TrainsSessionData>, ITrainModel
{
    readonly List<TrainData> _trains = [];
    readonly OrderedDictionary<int, TrainRoute> _routes = [];
    readonly OrderedDictionary<int, TrainLoad> _cargos = [];
    TrainStatCalculator _statCalculator = null!;
    int _maxDismantleRarityId;
    int _maxDepotStorage;

    public TrainStatCalculator StatCalculator => _statCalculator;
    public int Count => _trains.Count;
    DateTime Now => Context.ServerTime;

    protected override void Init(TrainsSessionData? initialData)
    {
        _statCalculator = new TrainStatCalculator(Context);
        _maxDepotStorage = Context.Definitions.GetSetting("depot", GameSettingKey.DepotStorageMax);
        _maxDismantleRarityId = Context.Definitions.GetSetting("train", GameSettingKey.MaxDismantlingRarityId);
        foreach (var train in initialData?.Trains ?? []) Add(train, markAsNew: false);
    }

    protected override void PostInit(TrainsSessionData? initialData) => _statCalculator.PostInit();

    public override TrainsSessionData Export() => new() { Trains = _trains.ConvertAll(Export) };

    public bool IsFull() => Count >= _maxDepotStorage;

    public void GetTrains(List<TrainData> result, Predicate<TrainData>? predicate = null)
    {
        foreach (var train in _trains)
            if (predicate is null || predicate(train)) result.Add(train);
    }

    public TrainData? GetById(int trainId)
    {
        foreach (var train in _trains)
            if (train.InstanceId == trainId) return train;
        return null;
    }

    public void GetByDefinitionId(List<TrainData> result, int definitionId)
    {
        foreach (var train in _trains)
            if (train.DefinitionId == definitionId) result.Add(train);
    }

    public bool Contains(int definitionId) => _trains.Exists(train => train.DefinitionId == definitionId);

    public bool Contains(int definitionId, int region) =>
        _trains.Exists(train => train.DefinitionId == definitionId && train.Region == region);

    public void Add(TrainSessionData? sessionData, bool markAsNew)
    {
        if (sessionData is null) return;
        var train = new TrainData(sessionData, Context.Definitions.Get<TrainDefinition>(sessionData.DefinitionId));
        train.SetNew(markAsNew);
        bool isDuplicate = !markAsNew && Contains(train.DefinitionId);
        _trains.Add(train);
        TakeTrip(sessionData);
        TriggerEventAsync(new TrainEvents.OnTrainAdded(train.InstanceId));
        if (isDuplicate) TriggerEventAsync(new TrainEvents.OnTrainDuplicateAdded(train.InstanceId));
    }

    public void Remove(int trainId)
    {
        _trains.RemoveAll(train => train.InstanceId == trainId);
        _routes.Remove(trainId);
        _cargos.Remove(trainId);
        TriggerEventAsync(new TrainEvents.OnTrainRemoved(trainId));
    }

    public void LevelUp(int trainId)
    {
        if (GetById(trainId) is not { } train) return;
        train.Level++;
        TriggerEventAsync(new TrainEvents.OnTrainUpgraded(trainId));
    }

    void TakeTrip(TrainSessionData data)
    {
        int id = data.InstanceId;
        if (!string.IsNullOrEmpty(data.Route.RouteType) && data.Route.DefinitionId != 0) _routes[id] = data.Route;
        if (!data.TrainLoad.IsEmpty()) _cargos[id] = data.TrainLoad;
        if (!data.JobTrainLoad.IsEmpty() && !GetRoute(id).HasArrived(Now)) _cargos[id] = data.JobTrainLoad;
    }

    /// <summary>
    /// Returns a train's data. Cargo that a job has already received is stored separately, since it is dropped once the train is back.
    /// </summary>
    TrainSessionData Export(TrainData train)
    {
        var route = GetRoute(train.InstanceId);
        var cargo = _cargos.GetValueOrDefault(train.InstanceId);
        bool isDelivered = route.RouteType == RouteCategory.Job && !cargo.RequireCollect;
        return new TrainSessionData
        {
            InstanceId = train.InstanceId,
            DefinitionId = train.DefinitionId,
            Level = train.Level,
            Region = train.Region,
            Route = route,
            TrainLoad = isDelivered ? default : cargo,
            JobTrainLoad = isDelivered ? cargo : default
        };
    }
}
