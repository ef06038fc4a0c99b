namespace Hollowmere.Ui;

public static class TravelTimeExtensions
{
    /// <summary>How long one trip takes now, and what comes before it; marked when a boost shortens the trip.</summary>
    public static void ShowTravelTime(this StylizedText text, ITripTarget target, PresentationContext context, TimeSpan before = default)
    {
        text.Set((before + target.GetTravelTime(context)).Format(TimeSpanFormat.HighestNonZero));
        text.Boostify(() => context.GetModel<IBoostModel>().IsBoosted(CategoryOf(target), target.ContentCategoryId, context.ServerTime));
    }

    /// <summary>
    /// How long until as much of a good is there: the trains that bring it, the trips that fetch the rest, the orders that the works
    /// have, or its production with the longest wait for what that needs. Nothing for what is in stock, made, or on a train at home,
    /// and for what the player cannot get yet.
    /// </summary>
    public static TimeSpan GetSupplyTime(this Article wanted, PresentationContext context)
    {
        int missing = wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id);
        if (missing <= 0) return default;
        var factory = context.GetModel<IFactoryModel>().GetByArticleId(wanted.Id);
        foreach (var (amount, at) in factory == null ? FindCargoes(wanted.Id, context) : FindOrders(wanted.Id, context))
            if ((missing -= amount) <= 0 && at is { } end) return end > context.ServerTime ? end - context.ServerTime : default;
        return factory == null ? GetLongestTrip(wanted.WithAmount(missing), context) : GetProductionTime(wanted, factory.Id, context);
    }

    /// <summary>The works begin when they are through with other orders, and with what is in stock while trains fetch the rest.</summary>
    static TimeSpan GetProductionTime(Article wanted, int factoryId, PresentationContext context)
    {
        if (new GoodsGuide(context).FindOrdersLeft(wanted) is not var (recipe, count)) return default;
        var craftTime = recipe.GetCraftTime(factoryId, context);
        var busy = context.GetModel<IFactoryModel>().GetFactory(factoryId)?.GetLastProductFinishTime() - context.ServerTime;
        return recipe.Articles.Select(WaitFor).Append(craftTime * count + (busy > TimeSpan.Zero ? busy.Value : default)).Max();

        TimeSpan WaitFor(Article input) =>
            GetSupplyTime(input.WithAmount(input.Amount * count), context) is var wait && wait > TimeSpan.Zero
                ? wait + craftTime * (count - context.GetModel<IWarehouseModel>().GetAmount(input.Id) / input.Amount)
                : default;
    }

    static IEnumerable<(int Amount, DateTime? At)> FindOrders(int articleId, PresentationContext context) =>
        context.GetModel<IFactoryModel>().GetOrders(articleId).Select(static order => (order.Product.Amount, order.FinishesAt));

    /// <summary>What trains bring of it or have on board at home, the first to be back before the others.</summary>
    static IEnumerable<(int Amount, DateTime? At)> FindCargoes(int articleId, PresentationContext context)
    {
        var (fleet, trains) = (context.GetModel<ITrainModel>(), new List<TrainData>());
        fleet.GetTrains(trains, train => fleet.RequireCollect(train.InstanceId) && fleet.GetCargo(train.InstanceId).Id == articleId);
        return trains
            .Select(train => (fleet.GetCargo(train.InstanceId).Amount, (DateTime?)fleet.GetRoute(train.InstanceId).ArrivalTime))
            .OrderBy(static cargo => cargo.Item2);
    }

    /// <summary>How long trains are busy for the rest of a job: with fetching what is not in stock, also for the works, and with delivering.</summary>
    public static TimeSpan GetTrainTime(this JobData job, PresentationContext context)
    {
        var rest = new Article(job.ArticleId, job.GetRemainingAmount());
        return GetTrainTime(job, rest.Amount, context) + (job.JobType.IsDepletable ? default : GetTrainTime(rest, context));
    }

    static TimeSpan GetTrainTime(Article wanted, PresentationContext context)
    {
        int missing = wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id)
            - context.GetModel<IFactoryModel>().CountOrdered(wanted.Id);
        if (missing <= 0) return default;
        var loads = FindLoads(wanted.WithAmount(missing), context);
        return loads.Count > 0
            ? loads.Aggregate(TimeSpan.Zero, (sum, load) => sum + GetTrainTime(load.Source, load.Amount, context))
            : new GoodsGuide(context).GetInputs(wanted).Aggregate(TimeSpan.Zero, (sum, input) => sum + GetTrainTime(input, context));
    }

    /// <summary>The trips of the best train that may go there, also while it is out.</summary>
    static TimeSpan GetTrainTime(ITripTarget target, int amount, PresentationContext context)
    {
        var trains = context.GetModel<ITrainModel>();
        int load = context.GetManager<TripPresenter>()!.GetTrainsFor(target)
            .Select(train => trains.GetArticleAmountByTripTarget(train, target)).DefaultIfEmpty().Max();
        return load == 0 ? default : target.GetTravelTime(context) * ((amount + load - 1) / load);
    }

    /// <summary>The longest trip that it takes to have as much of it in stock; nothing for what the works make.</summary>
    public static TimeSpan GetFetchTime(this Article wanted, PresentationContext context) =>
        GetLongestTrip(wanted.WithAmount(wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id)), context);

    static TimeSpan GetLongestTrip(Article missing, PresentationContext context) =>
        FindLoads(missing, context).Select(load => load.Source.GetTravelTime(context)).DefaultIfEmpty().Max();

    /// <summary>What comes from where, the nearest places first: a clearing gives no more than lies there.</summary>
    static List<(ITripTarget Source, int Amount)> FindLoads(Article missing, PresentationContext context)
    {
        var loads = new List<(ITripTarget, int)>();
        int rest = missing.Amount;
        foreach (var source in context.GetManager<DestinationPresenter>()!.FindSources(missing.Id).TakeWhile(_ => rest > 0))
        {
            int amount = source is JobData clearing ? Math.Min(rest, clearing.GetRemainingAmount()) : rest;
            loads.Add((source, amount));
            rest -= amount;
        }
        return loads;
    }

    public static TimeSpan GetTravelTime(this ITripTarget target, PresentationContext context) => target.TravelDuration
        * (double)context.GetModel<IBoostModel>().GetMultiplier(CategoryOf(target), target.ContentCategoryId, context.ServerTime);

    static string CategoryOf(ITripTarget target) => target is JobData ? BoostCategory.JobDuration : BoostCategory.DestinationDuration;
}
