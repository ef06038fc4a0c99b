namespace Hollowmere.Models.Trains;

/// <summary>
/// The player's fleet. Results are appended to the lists that are passed in. Content categories are reference categories; 0 stands for all
/// of them, unless a method says otherwise.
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

    /// <summary>
    /// Returns the train of exactly this category that arrives first. If none is under way, arrivesIn is TimeSpan.MaxValue.
    /// </summary>
    TrainData? GetEarliestArrival(int contentCategory, out TimeSpan arrivesIn);

    bool IsUpgradeable(TrainData? train, int levelCount);
    int GetArticleAmountByTripTarget(TrainData train, ITripTarget tripTarget);

    /// <summary>How many trains occupy a dispatcher.</summary>
    int CountEnRoute(int contentCategory);

    void GetRoutes(List<TrainRoute> result, bool dispatchableOnly);

    /// <summary>Returns how many trains of exactly this category are waiting to be unloaded.</summary>
    int CountWaitingForUnload(int contentCategory);

    /// <summary>Returns how many trains can be dispatched. The category makes no difference, since idle trains serve all of them.</summary>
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

    /// <summary>
    /// Ends the trip of a train whose cargo has been unloaded. This is the only change to the fleet that the world makes without a command.
    /// </summary>
    bool UnloadAndTrySendToDepot(int trainId, int amount);
}
