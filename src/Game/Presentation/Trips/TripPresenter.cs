namespace Hollowmere.Presentation;

/// <summary>Finds the player's trains that are suitable for a job or a destination, wherever they are now.</summary>
public sealed class TripPresenter : ManagerBase
{
    ITrainModel _trainModel = null!;

    public override void Init() => _trainModel = Context.GetModel<ITrainModel>();

    public bool HasTrainsFor(ITripTarget trip)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trainModel.GetTrains(trains);
        return trains.Exists(train => IsValid(trip, train));
    }

    public List<TrainData> GetTrainsFor(ITripTarget trip)
    {
        var fit = new List<TrainData>();
        _trainModel.GetTrains(fit, train => IsValid(trip, train));
        return fit;
    }

    public bool IsValid(ITripTarget trip, TrainData train) =>
        trip.IsTrainSuitable(train, Context.GameModel) && _trainModel.GetArticleAmountByTripTarget(train, trip) > 0;
}

public static class TripExtensions
{
    /// <summary>Returns the category of trips with which this one shares its dispatchers.</summary>
    public static int GetDispatcherCategory(this ITripTarget target, PresentationContext context) =>
        context.Definitions.Get<ContentCategoryDefinition>(target.ContentCategoryId).ReferenceCategoryId;

    /// <summary>Whether the player owns no suitable train, although they have the level for the goods.</summary>
    public static bool IsTrainLocked(this ITripTarget target, PresentationContext context) =>
        (target as JobData)?.RequiredArticle.IsLocked(context.GameModel, out _) != true
        && !context.GetManager<TripPresenter>()!.HasTrainsFor(target);

    /// <summary>
    /// Whether the warehouse has less than the player's largest train could bring to the job now, and the job would need an additional trip
    /// because of that. A market accepts only a single trip, so for a market the first condition is enough.
    /// </summary>
    public static bool WouldLeaveHalfEmpty(this ITripTarget target, TrainData train, PresentationContext context)
    {
        if (target is not JobData { JobType.IsDepletable: false } job) return false;
        var (stock, rest) = (context.GetModel<IWarehouseModel>().GetAmount(job.ArticleId), job.GetRemainingAmount());
        int largest = context.GetManager<TripPresenter>()!.GetTrainsFor(job).Append(train).Max(LoadOf);
        return job.JobType.IsSingleExpedition
            ? stock < Math.Min(rest, largest)
            : stock < Math.Min(rest, largest) && 1 + CountTrips(rest - Math.Min(stock, LoadOf(train))) > CountTrips(rest);

        int LoadOf(TrainData one) => context.GetModel<ITrainModel>().GetArticleAmountByTripTarget(one, job);
        int CountTrips(int amount) => (amount + largest - 1) / largest;
    }
}
