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

    public static TimeSpan GetSupplyTime(this Article needed, PresentationContext context) =>
        needed.GetSupply(context).GetTimeLeft(context);

    /// <summary>
    /// Returns the time until there is enough: until the needed loads are ready and, if something is missing, until trains have fetched it
    /// or a factory has made it, with the longest wait for its goods. Zero if the player can't get the missing part yet.
    /// </summary>
    public static TimeSpan GetTimeLeft(this Supply supply, PresentationContext context)
    {
        var now = context.ServerTime;
        if (!supply.EnoughAt.IsNever()) return DateTimeUtils.Max(supply.EnoughAt, now) - now;
        var time = context.GetModel<IFactoryModel>().GetByArticleId(supply.Needed.Id) is { } factory
            ? GetProductionTime(supply, factory.Id, context)
            : FindLoads(supply.Needed.WithAmount(supply.Missing), context)
                .Select(load => GetTimeForAll(load.Source, load.Amount, TimeSpan.Zero, context)).DefaultIfEmpty().Max();
        return DateTimeUtils.Max(now + time, supply.Coming?.ReadyAt ?? now) - now;
    }

    /// <summary>
    /// Returns the time until the goods that a job still needs are in stock. Zero for a clearing, since its goods are there already.
    /// </summary>
    public static TimeSpan GetSupplyTime(this JobData job, PresentationContext context) =>
        job.JobType.IsDepletable ? default : job.GetRemaining().GetSupplyTime(context);

    /// <summary>Returns the time until trains have fetched and delivered the rest of a job. A market accepts only one trip.</summary>
    public static TimeSpan GetTimeToFinish(this JobData job, PresentationContext context)
    {
        var supply = job.GetSupplyTime(context);
        return supply + GetTimeForAll(job, job.JobType.IsSingleExpedition ? 1 : job.GetRemainingAmount(), supply, context);
    }

    /// <summary>
    /// Returns how long it takes to deliver or fetch this amount if the trips begin after the start time. Each trip needs a dispatcher and
    /// a suitable train, and those that are out then first have to come back; a train that only has to be unloaded can leave at once.
    /// </summary>
    static TimeSpan GetTimeForAll(ITripTarget target, int amount, TimeSpan start, PresentationContext context)
    {
        using var dispatcherLoan = ListPool<DateTime>.Get(out var dispatchers);
        using var trainLoan = ListPool<(DateTime Back, int Load)>.Get(out var trains);
        var (trip, begin) = (target.GetTravelTime(context), context.ServerTime + start);
        FindDispatchers(dispatchers, target.GetDispatcherCategory(context), begin, context);
        FindTrains(trains, target, context);
        var end = begin;
        while (amount > 0 && dispatchers.Count > 0 && trains.Count > 0)
        {
            dispatchers.Sort();
            int next = 0;                                                // the largest train that is there, or else the first to be back
            for (int i = 1; i < trains.Count && trains[next].Back > dispatchers[0]; i++)
                if (trains[i].Back < trains[next].Back) next = i;
            if (trains[next].Back.IsNever()) return trip;                // all are on logistics tracks
            end = DateTimeUtils.Max(dispatchers[0], trains[next].Back) + trip;
            amount -= trains[next].Load;
            dispatchers[0] = end;
            trains[next] = trains[next] with { Back = end };
        }
        return end - begin;
    }

    /// <summary>Finds when each dispatcher can send the next train. Those whose hire is over still wait for theirs, but send no other.</summary>
    static void FindDispatchers(List<DateTime> result, int category, DateTime begin, PresentationContext context)
    {
        using var loan = ListPool<TrainData>.Get(out var away);
        var fleet = context.GetModel<ITrainModel>();
        fleet.GetEnRoute(away, category);
        foreach (var train in away) result.Add(DateTimeUtils.Max(begin, fleet.GetRoute(train.InstanceId).ArrivalTime));
        int slots = context.GetModel<IDispatcherModel>().GetSlots(category, context.ServerTime);
        while (result.Count < slots) result.Add(begin);
        result.Sort();
        result.RemoveRange(0, result.Count - slots);
    }

    /// <summary>
    /// Returns the time that it takes to produce an article. The factory begins when its other orders are finished, and with what is in
    /// stock, while trains fetch the rest. Nothing more is ordered if there is enough in orders that wait until the factory has room.
    /// </summary>
    static TimeSpan GetProductionTime(Supply supply, int factoryId, PresentationContext context)
    {
        var queue = GetQueueTime(supply, context.GetModel<IFactoryModel>().GetFactory(factoryId)?.ProductOrders ?? [], context.ServerTime);
        if (supply.Missing == 0) return queue;
        if (new GoodsGuide(context).FindOrdersLeft(supply) is not var (recipe, count)) return default;
        var craftTime = recipe.GetCraftTime(factoryId, context);
        return recipe.Articles.Select(WaitFor).Append(craftTime * count + queue).Max();

        TimeSpan WaitFor(Article input) =>
            GetSupplyTime(input.WithAmount(input.Amount * count), context) is var wait && wait > TimeSpan.Zero
                ? wait + craftTime * (count - context.GetModel<IWarehouseModel>().GetAmount(input.Id) / input.Amount)
                : default;
    }

    /// <summary>
    /// Returns the time until a factory's orders have made enough or, if they don't, until all are finished. Those that wait for room begin
    /// as soon as the player has collected the others.
    /// </summary>
    static TimeSpan GetQueueTime(Supply supply, List<ProductOrder> orders, DateTime now)
    {
        var (end, missing) = (now, supply.Needed.Amount - supply.Stored);
        foreach (var order in orders)
        {
            end = DateTimeUtils.Max(end, order.FinishesAt ?? end + order.CraftTime);
            if (order.Product.Id == supply.Needed.Id && (missing -= order.Product.Amount) <= 0) break;
        }
        return end - now;
    }

    /// <summary>
    /// Returns how long trains are busy with the rest of a job: with fetching what isn't there yet, also for the factories, and with
    /// delivering.
    /// </summary>
    public static TimeSpan GetTrainTime(this JobData job, PresentationContext context)
    {
        var rest = job.GetRemaining();
        return GetTripTime(job, rest.Amount, context) + (job.JobType.IsDepletable ? default : GetTrainTime(rest, context));
    }

    static TimeSpan GetTrainTime(Article wanted, PresentationContext context)
    {
        var supply = wanted.GetSupply(context);
        int missing = wanted.Amount - supply.Stored - supply.ToUnload - supply.ToCollect;
        if (missing <= 0) return default;
        var loads = FindLoads(wanted.WithAmount(missing), context);
        return loads.Count > 0
            ? loads.Aggregate(TimeSpan.Zero, (sum, load) => sum + GetTripTime(load.Source, load.Amount, context))
            : new GoodsGuide(context).GetInputs(supply).Aggregate(TimeSpan.Zero, (sum, input) => sum + GetTrainTime(input, context));
    }

    /// <summary>Returns how long all trips take if only the best suitable train travels, even if it is out now.</summary>
    static TimeSpan GetTripTime(ITripTarget target, int amount, PresentationContext context)
    {
        using var loan = ListPool<(DateTime Back, int Load)>.Get(out var trains);
        FindTrains(trains, target, context);
        return trains.Count == 0 ? default : target.GetTravelTime(context) * ((amount + trains[0].Load - 1) / trains[0].Load);
    }

    /// <summary>Finds when each suitable train is back and how much it carries, the largest load first.</summary>
    static void FindTrains(List<(DateTime Back, int Load)> result, ITripTarget target, PresentationContext context)
    {
        var fleet = context.GetModel<ITrainModel>();
        foreach (var train in context.GetManager<TripPresenter>()!.GetTrainsFor(target))
            result.Add((fleet.GetRoute(train.InstanceId).ArrivalTime, fleet.GetArticleAmountByTripTarget(train, target)));
        result.Sort(static (one, other) => other.Load.CompareTo(one.Load));
    }

    /// <summary>Returns the longest trip that is necessary to have this amount in stock; zero for what factories make.</summary>
    public static TimeSpan GetFetchTime(this Article wanted, PresentationContext context) =>
        FindLoads(wanted.WithAmount(wanted.Amount - context.GetModel<IWarehouseModel>().GetAmount(wanted.Id)), context)
            .Select(load => load.Source.GetTravelTime(context)).DefaultIfEmpty().Max();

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
