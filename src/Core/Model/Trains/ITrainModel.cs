namespace Hollowmere.Models.Trains;

/// <summary>
/// The player's fleet. Lists that are passed in are appended to. A content category is a reference category;
/// 0 stands for every one where an operation does not say otherwise.
/// </summary>
public interface ITrainModel : IReadOnlyModel
{
    TrainStatCalculator StatCalculator { get; }
    int Count { get; }
    bool IsFull();
    void GetTrains(List<TrainData> result, Predicate<TrainData>? predicate = null);
    TrainData? GetById(int trainId);
    void GetByDefinitionId(List<TrainData> result, int definitionId);
    bool Contains(int definitionId);
    bool Contains(int definitionId, int region);
    Article GetCargo(int trainId);

    /// <summary>Whether the cargo goes into the warehouse; otherwise it was delivered when the train left.</summary>
    bool RequireCollect(int trainId);

    TrainRoute GetRoute(int trainId);
    bool IsEnRoute(int locationId);
    bool IsWaitingForUnload(int trainId, DateTime gameTime);
    bool CanBeDispatched(int trainId, DateTime gameTime);
    void GetEnRoute(List<TrainData> result, int contentCategory);
    void GetWaitingForUnload(List<TrainData> result, int contentCategory);
    bool AreSlotsFull(int contentCategory, DateTime serverTime);
    List<TrainData> GetTrainsOnTripOrUnloadForTripTarget(DateTime serverTime, ITripTarget? destInterface, bool ordered);
    List<TrainData> GetSuitableTrainsForTripTarget(ITripTarget? tripTarget, bool filterDispatchable, bool ordered);
    List<TrainData> GetSuitableTrains(IReadOnlyList<JobRequirementData> requirements, bool filterDispatchable);
    void GetEnRouteTo(List<TrainData> result, ITripTarget? tripTarget);

    /// <summary>The train of exactly this category that is back first; the largest span when none is under way.</summary>
    TrainData? GetEarliestArrival(int contentCategory, out TimeSpan arrivesIn);

    bool IsUpgradeable(TrainData? train, int levelCount);
    int GetArticleAmountByTripTarget(TrainData train, ITripTarget tripTarget);

    /// <summary>How many trains occupy a dispatcher.</summary>
    int CountEnRoute(int contentCategory);

    void GetRoutes(List<TrainRoute> result, bool dispatchableOnly);

    /// <summary>Of exactly this category.</summary>
    int CountWaitingForUnload(int contentCategory);

    /// <summary>Free trains serve every category.</summary>
    int CountDispatchable(int contentCategory);

    void GetMassDismantle(List<TrainData> result);
    Article[] PredictArticlesFromMassDismantle();
    TrainDispatchError GetTripTargetDispatchErrorState(DateTime serverTime, ITripTarget? tripTarget);
    DateTime GetLastArrivalTime();
    TrainData? GetEnRouteTo(ITripTarget? tripTarget);
    DismantleErrorState CanBeDismantled(TrainData trainData);
    bool IsTrainSuitableForTripTarget(TrainData? trainInstance, ITripTarget? tripTarget);
    bool IsTrainSuitable(int trainId, IReadOnlyList<JobRequirementData> requirements, bool useBoosts);
    bool IsTrainSuitable(TrainData? trainInstance, IReadOnlyList<JobRequirementData> requirements, bool useBoosts);

    /// <summary>Ends the trip of a train whose cargo is gone: the one thing that the world does to the fleet without a command.</summary>
    bool UnloadAndTrySendToDepot(int trainId, int amount);
}
