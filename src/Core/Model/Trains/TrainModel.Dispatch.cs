namespace Hollowmere.Models.Trains;

public sealed partial class TrainModel
{
    /// <summary>The types of routes that occupy a dispatcher. A train on a logistics track needs none.</summary>
    public static readonly IReadOnlySet<string> DispatchableCategories =
        new HashSet<string> { RouteCategory.Job, RouteCategory.Destination };

    /// <summary>Returns how many trains occupy a dispatcher. A train that is back keeps its dispatcher until it is unloaded.</summary>
    public int CountEnRoute(int contentCategory)
    {
        int count = 0;
        foreach (var (id, route) in _routes)
            if (DispatchableCategories.Contains(route.RouteType!) && !CanBeDispatched(id, Now) && IsOf(route, contentCategory)) count++;
        return count;
    }

    public bool AreSlotsFull(int contentCategory, DateTime serverTime) =>
        CountEnRoute(contentCategory) >= Context.Get<DispatcherModel>().GetSlots(contentCategory, serverTime);

    public bool IsArticleAvailable(int articleId) =>
        Context.GetReadOnly<IPlayerModel>().Level >= Context.Definitions.Get<ArticleDefinition>(articleId).LevelFrom;

    public bool IsTrainSuitable(int trainId, IReadOnlyList<JobRequirementData> requirements, bool useBoosts) =>
        IsTrainSuitable(GetById(trainId), requirements, useBoosts);

    public bool IsTrainSuitable(TrainData? trainInstance, IReadOnlyList<JobRequirementData> requirements, bool useBoosts) =>
        trainInstance is not null
        && GetRoute(trainInstance.InstanceId).HasArrived(Now)
        && TrainRequirementsEvaluator.IsMatch(requirements, trainInstance, useBoosts, Context);

    public bool IsTrainSuitableForTripTarget(int trainId, ITripTarget? tripTarget) =>
        IsTrainSuitableForTripTarget(GetById(trainId), tripTarget);

    /// <summary>A train on its way to the target stays suitable for it.</summary>
    public bool IsTrainSuitableForTripTarget(TrainData? trainInstance, ITripTarget? tripTarget)
    {
        if (trainInstance is null || tripTarget is null) return false;
        var route = GetRoute(trainInstance.InstanceId);
        return (route.HasArrived(Now) || LeadsTo(route, tripTarget))
            && IsArticleAvailable(tripTarget.ArticleId)
            && tripTarget.IsTrainSuitable(trainInstance, Context);
    }

    /// <param name="tripTarget">Where the trains would go.</param>
    /// <param name="filterDispatchable">Whether to leave out the trains that could be dispatched now.</param>
    /// <param name="ordered">Whether to sort the trains as in the dispatch screen, not as in the fleet.</param>
    public List<TrainData> GetSuitableTrainsForTripTarget(ITripTarget? tripTarget, bool filterDispatchable, bool ordered)
    {
        var trains = _trains.FindAll(train => IsTrainSuitableForTripTarget(train, tripTarget)
            && !(filterDispatchable && CanBeDispatched(train.InstanceId, Now))
            && GetArticleAmountByTripTarget(train, tripTarget!) > 0);
        return ordered ? OrderTrainList(trains, tripTarget) : trains;
    }

    public List<TrainData> GetSuitableTrains(IReadOnlyList<JobRequirementData> requirements, bool filterDispatchable) =>
    [
        .. _trains
            .Where(train => IsTrainSuitable(train, requirements, useBoosts: false))
            .Where(train => !filterDispatchable || !IsLoaded(train.InstanceId))
            .OrderByDescending(train => train.Level)
            .ThenByDescending(train => train.Definition.RarityId)
    ];

    /// <summary>
    /// Sorts trains: first those that wait to be unloaded, then the idle ones by how much they would carry, then those under way.
    /// </summary>
    public List<TrainData> OrderTrainList(IEnumerable<TrainData> trainList, ITripTarget? tripTarget)
    {
        TrainData[] trains = [.. trainList];
        var now = Now;
        var waiting = trains.Where(train => IsWaitingForUnload(train.InstanceId, now));
        var free = trains.Where(train => tripTarget is not null && CanBeDispatched(train.InstanceId, now));
        var travelling = trains.Where(train => !GetRoute(train.InstanceId).HasArrived(now));
        return
        [
            .. waiting.OrderBy(ArrivalTime),
            .. free.OrderByDescending(train => GetArticleAmountByTripTarget(train, tripTarget!))
                .ThenByDescending(train => train.Definition.RarityId),
            .. travelling.OrderBy(ArrivalTime)
        ];
    }

    public List<TrainData> GetTrainsOnTripOrUnloadForTripTarget(DateTime serverTime, ITripTarget? destInterface, bool ordered)
    {
        if (destInterface is null) return [];
        if (AreSlotsFull(CategoryOf(destInterface), serverTime)) return GetSuitableTrainsForTripTarget(destInterface, true, ordered);
        return destInterface switch
        {
            JobData job when job.IsCollectable(Now) => [],
            JobData job => GetSuitableTrainsForTripTarget(job, job.IsFinished(), ordered),
            DestinationData destination =>
                GetSuitableTrainsForTripTarget(destination, destination.IsTrainLimitReached(serverTime), ordered),
            _ => throw new InvalidOperationException($"Type of {destInterface} is unknown")
        };
    }

    public TrainDispatchError GetTripTargetDispatchErrorState(DateTime serverTime, ITripTarget? tripTarget)
    {
        if (tripTarget is null) return TrainDispatchError.TripTargetIsNull;
        if (tripTarget is JobData full && full.Progress >= full.RequiredArticle.Amount) return TrainDispatchError.JobProgressFull;
        if (tripTarget is JobData { JobType.IsDepletable: false } && StockOf(tripTarget.ArticleId) == 0)
            return TrainDispatchError.NotEnoughArticles;
        if (tripTarget is DestinationData destination && destination.IsTrainLimitReached(Now))
            return TrainDispatchError.LimitReachedInDestination;
        if (tripTarget.UnlocksAt > serverTime) return TrainDispatchError.TripTargetIsLocked;
        if (!IsArticleAvailable(tripTarget.ArticleId)) return TrainDispatchError.ArticleIsLocked;
        if (AreSlotsFull(CategoryOf(tripTarget), serverTime)) return TrainDispatchError.TrainSlotsFull;
        return _trains.Exists(train => CanBeDispatched(train.InstanceId, Now) && IsTrainSuitableForTripTarget(train, tripTarget))
            ? TrainDispatchError.None
            : TrainDispatchError.NoTrainsToDispatch;
    }

    DateTime ArrivalTime(TrainData train) => GetRoute(train.InstanceId).ArrivalTime;
    int StockOf(int articleId) => Context.Get<WarehouseModel>().GetAmount(articleId);

    int CategoryOf(ITripTarget target) =>
        Context.Definitions.Get<ContentCategoryDefinition>(target.ContentCategoryId).ReferenceCategoryId;
}
