namespace Hollowmere.Ui;

/// <summary>One aspect of a train in the dispatch popup, such as its cargo or its trip.</summary>
public abstract class DispatchableTrainModule : OrvelKestraBehavior<PresentationContext>
{
    protected TrainToTrip Data { get; private set; }
    protected MotionGraph Rivu { get; private set; } = null!;

    protected TrainData Train => Data.TrainData!;
    protected ITripTarget TripTarget => Data.TripTarget!;
    protected ITrainModel TrainModel => Context.GetModel<ITrainModel>();

    protected bool IsTravelling => !TrainModel.GetRoute(Train.InstanceId).HasArrived(Context.ServerTime);

    /// <summary>The amount that the train can carry on this trip.</summary>
    protected int Capacity => TrainModel.GetArticleAmountByTripTarget(Train, TripTarget);

    /// <summary>
    /// The amount that the train would carry now: less than its capacity if the job needs less, or if the warehouse has less.
    /// </summary>
    protected int ArticleAmount => Math.Min(Capacity, AvailableAmount);

    protected bool IsTrainFullyLoadable => AvailableAmount >= Capacity;

    int AvailableAmount => TripTarget switch
    {
        JobData { JobType.IsDepletable: true } job => job.GetRemainingAmount(),
        JobData job => Math.Min(job.GetRemainingAmount(), Context.GetModel<IWarehouseModel>().GetAmount(job.ArticleId)),
        _ => int.MaxValue,
    };

    public void Init(TrainToTrip data, MotionGraph rivu)
    {
        (Data, Rivu) = (data, rivu);
        OnInit();
    }

    public void ReturnToPool()
    {
        OnReturnToPool();
        Data = TrainToTrip.Empty;
    }

    protected abstract void OnInit();

    protected virtual void OnReturnToPool() { }

    protected Article GetCargo() => TrainModel.GetCargo(Train.InstanceId);
}
