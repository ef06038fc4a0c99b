namespace Hollowmere.Ui;

public static class TravelTimeExtensions
{
    /// <summary>
    /// Shows how long one trip takes now, or the time given for all that is left to do. The text is highlighted if a boost shortens the
    /// trips.
    /// </summary>
    public static void ShowTravelTime(this StylizedText text, ITripTarget target, PresentationContext context, TimeSpan? inAll = null)
    {
        text.Set((inAll ?? target.GetTravelTime(context)).Format(TimeSpanFormat.HighestNonZero));
        text.Boostify(() => context.GetModel<IBoostModel>().IsBoosted(CategoryOf(target), target.ContentCategoryId, context.ServerTime));
    }

    /// <summary>
    /// Returns the time until this amount of an article is there: until trains have brought it or fetched the rest, until factories have
    /// finished their orders, or until it is produced, with the longest wait for what that needs. Zero for what is in stock, finished, or
    /// on a train at home, and for what the player can't get yet.
    /// </summary>
    public static TimeSpan GetSupplyTime(this Article wanted, PresentationContext context)
    {
        int missing = wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id);
        if (missing <= 0) return default;
        var factory = context.GetModel<IFactoryModel>().GetByArticleId(wanted.Id);
        foreach (var (amount, at) in factory == null ? FindCargoes(wanted.Id, context) : FindOrders(wanted.Id, context))
            if ((missing -= amount) <= 0 && at is { } end) return end > context.ServerTime ? end - context.ServerTime : default;
        return factory != null ? GetProductionTime(wanted, factory.Id, context)
            : FindLoads(wanted.WithAmount(missing), context)
                .Select(load => GetTimeForAll(load.Source, load.Amount, TimeSpan.Zero, context)).DefaultIfEmpty().Max();
    }

    /// <summary>
    /// Returns the time until the goods that a job still needs are in stock. Zero for a clearing, since its goods are there already.
    /// </summary>
    public static TimeSpan GetSupplyTime(this JobData job, PresentationContext context) =>
        job.JobType.IsDepletable ? default : new Article(job.ArticleId, job.GetRemainingAmount()).GetSupplyTime(context);

    /// <summary>Returns the time until trains have fetched and delivered the rest of a job. A market accepts only one trip.</summary>
    public static TimeSpan GetTimeToFinish(this JobData job, PresentationContext context) =>
        job.GetSupplyTime(context) is var supply && job.JobType.IsSingleExpedition
            ? supply + job.GetTravelTime(context)
            : supply + GetTimeForAll(job, job.GetRemainingAmount(), supply, context);

    /// <summary>
    /// Returns how long the best trains need to deliver or fetch this amount if they begin after the start time. Dispatchers who are busy
    /// then join in as soon as their trains are back; a train that only has to be unloaded can leave at once.
    /// </summary>
    static TimeSpan GetTimeForAll(ITripTarget target, int amount, TimeSpan start, PresentationContext context)
    {
        var (fleet, away, crews) = (context.GetModel<ITrainModel>(), new List<TrainData>(), new PriorityQueue<int, (TimeSpan At, int)>());
        int category = target.GetDispatcherCategory(context);
        fleet.GetEnRoute(away, category);
        int free = Math.Max(0, context.GetModel<IDispatcherModel>().GetSlots(category, context.ServerTime) - away.Count);
        var ready = Enumerable.Repeat(TimeSpan.Zero, free).Concat(away
            .Select(train => fleet.GetRoute(train.InstanceId).ArrivalTime - context.ServerTime - start)
            .Select(static wait => wait > TimeSpan.Zero ? wait : TimeSpan.Zero).Order());
        crews.EnqueueRange(FindBestLoads(target, context).Zip(ready, static (load, at) => (load, (at, -load))));
        var (trip, end) = (target.GetTravelTime(context), TimeSpan.Zero);
        for (int rest = amount; rest > 0 && crews.TryDequeue(out int load, out var turn); rest -= load)
        {
            end = turn.At + trip;
            crews.Enqueue(load, (end, -load));
        }
        return end;
    }

    /// <summary>
    /// Returns the time that it takes to produce an article. The factory begins when its other orders are finished, and with what is in
    /// stock, while trains fetch the rest.
    /// </summary>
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

    /// <summary>Returns what trains are bringing or have on board at home, in the order of their arrival.</summary>
    static IEnumerable<(int Amount, DateTime? At)> FindCargoes(int articleId, PresentationContext context)
    {
        var (fleet, trains) = (context.GetModel<ITrainModel>(), new List<TrainData>());
        fleet.GetTrains(trains, train => fleet.RequireCollect(train.InstanceId) && fleet.GetCargo(train.InstanceId).Id == articleId);
        return trains
            .Select(train => (fleet.GetCargo(train.InstanceId).Amount, (DateTime?)fleet.GetRoute(train.InstanceId).ArrivalTime))
            .OrderBy(static cargo => cargo.Item2);
    }

    /// <summary>
    /// Returns how long trains are busy with the rest of a job: with fetching what isn't in stock, also for the factories, and with
    /// delivering.
    /// </summary>
    public static TimeSpan GetTrainTime(this JobData job, PresentationContext context)
    {
        var rest = new Article(job.ArticleId, job.GetRemainingAmount());
        return GetTripTime(job, rest.Amount, context) + (job.JobType.IsDepletable ? default : GetTrainTime(rest, context));
    }

    static TimeSpan GetTrainTime(Article wanted, PresentationContext context)
    {
        int missing = wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id)
            - context.GetModel<IFactoryModel>().CountOrdered(wanted.Id);
        if (missing <= 0) return default;
        var loads = FindLoads(wanted.WithAmount(missing), context);
        return loads.Count > 0
            ? loads.Aggregate(TimeSpan.Zero, (sum, load) => sum + GetTripTime(load.Source, load.Amount, context))
            : new GoodsGuide(context).GetInputs(wanted).Aggregate(TimeSpan.Zero, (sum, input) => sum + GetTrainTime(input, context));
    }

    /// <summary>Returns how long all trips take if only the best suitable train travels, even if it is out now.</summary>
    static TimeSpan GetTripTime(ITripTarget target, int amount, PresentationContext context)
    {
        int load = FindBestLoads(target, context).FirstOrDefault();
        return load == 0 ? default : target.GetTravelTime(context) * ((amount + load - 1) / load);
    }

    /// <summary>Returns how much each suitable train carries, the largest load first.</summary>
    static IEnumerable<int> FindBestLoads(ITripTarget target, PresentationContext context) =>
        context.GetManager<TripPresenter>()!.GetTrainsFor(target)
            .Select(train => context.GetModel<ITrainModel>().GetArticleAmountByTripTarget(train, target))
            .Where(static load => load > 0).OrderDescending();

    /// <summary>Returns the longest trip that is necessary to have this amount in stock; zero for what factories make.</summary>
    public static TimeSpan GetFetchTime(this Article wanted, PresentationContext context) =>
        GetLongestTrip(wanted.WithAmount(wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id)), context);

    static TimeSpan GetLongestTrip(Article missing, PresentationContext context) =>
        FindLoads(missing, context).Select(load => load.Source.GetTravelTime(context)).DefaultIfEmpty().Max();

    /// <summary>Returns how much comes from which place, the nearest first. A clearing gives no more than is left there.</summary>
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
