namespace Hollowmere.Ui;

/// <summary>Finds the next thing to do for a job: to fetch or make its goods, to deliver them, or to wait.</summary>
sealed class JobGuide(PresentationContext context)
{
    ITrainModel Trains => context.GetModel<ITrainModel>();
    IFactoryModel Factories => context.GetModel<IFactoryModel>();
    int Level => context.GetModel<IPlayerModel>().Level;
    GoodsGuide Goods => field ??= new(context);

    /// <summary>Whether a train can leave for the target now, or as soon as a train that is back has been unloaded.</summary>
    bool IsTrainFreeFor(ITripTarget target) => target.GetDispatcherCategory(context) is var category
        && (context.Dispatchers.CountReady(category) > 0 || Trains.CountWaitingForUnload(category) > 0);

    public void Visit(ILocationContent place) =>
        context.ScreenNavigator.NavigateToLocation(place, LocationParameters.OpenAndZoomIn);

    /// <summary>Returns the next step for a job; null if nothing can be done for it.</summary>
    public GoalStep? NextStep(JobData job)
    {
        if (job.IsCollectable(context.ServerTime)) return new("hud.collect".Translate(), _ => Visit(job));
        if (Trains.CountWaitingForUnload(ContentCategory.Regular) > 0) return Unload(job);
        if (job.IsFinished()) return WaitForTrain(isComing: true);
        if (Goods.HasAllFor(job)) return CanProceed(job) ? GoTo(job) : WaitForTrain(Trains.GetEnRouteTo(job) != null);
        return Provide(Goods.ForAllJobs(job.GetRemaining()))
            ?? (Goods.Stored(job.ArticleId) > 0 && IsTrainFreeFor(job) ? GoTo(job) : null);
    }

    /// <summary>Whether a train that the job accepts is at home, or on its way there.</summary>
    public bool HasTrainFor(JobData job)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains);
        return trains.Exists(train =>
            Trains.IsTrainSuitableForTripTarget(train, job) && Trains.GetArticleAmountByTripTarget(train, job) > 0);
    }

    /// <summary>Whether a train at home can do something for one of the jobs.</summary>
    public bool IsWorkLeft()
    {
        if (context.Dispatchers.CountReady(ContentCategory.Regular) == 0) return false;
        var jobs = new List<JobData>();
        context.GetModel<IJobModel>().GetJobs(jobs, job => context.Jobs.IsJobSuitableForJobList(job) && !job.IsFinished());
        return jobs.Exists(job => HasTrainFor(job) && CanProceed(job));
    }

    /// <summary>Whether all goods for one of the jobs are in stock, and a train can take them there.</summary>
    public bool CanDeliver() => Goods.GetJobs().Exists(job => Goods.HasAllFor(job) && CanLeaveFor(job));

    /// <summary>
    /// Whether something can be done for the job without waiting: a train can leave with its goods, fetch them or be unloaded, or a factory
    /// can make them. For a job whose bonus has yet to be started a train must be ready to leave, since opening the job starts the bonus
    /// time.
    /// </summary>
    public bool CanProceed(JobData job) => Goods.HasAllFor(job)
        ? CanLeaveFor(job)
        : Provide(job.GetRemaining()) is { IsWaiting: false } && (!job.CanBeActivated() || CanLeaveFor(job));

    /// <summary>Whether trains are back with an article, and the warehouse has room for it.</summary>
    bool CanUnload(int articleId) =>
        Goods.IsGoodWaiting(articleId) && context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(articleId);

    /// <summary>Whether a train can leave for the job, if necessary after the trains that are back have been unloaded.</summary>
    bool CanLeaveFor(JobData job)
    {
        int category = job.GetDispatcherCategory(context);
        return context.Dispatchers.CountAvailable(category) + context.CountUnloadable(category) > 0
            && context.GetManager<TripPresenter>()!.GetTrainsFor(job).Exists(CanLeave);

        bool CanLeave(TrainData train) => Trains.CanBeDispatched(train.InstanceId, context.ServerTime)
            || (Trains.IsWaitingForUnload(train.InstanceId, context.ServerTime) && context.HasRoomForAllOf(train));
    }

    /// <summary>
    /// Returns how far a job is from its reward: 0 if it can be collected, 1 if all its goods are in stock or ready to be unloaded or
    /// collected, and the player has a train for them, even if it is out now, 2 otherwise.
    /// </summary>
    public int GetDistanceToReward(JobData job) => job.IsCollectable(context.ServerTime) ? 0
        : Goods.HasAllFor(job, countsReady: true) && context.GetManager<TripPresenter>()!.HasTrainsFor(job) ? 1
        : 2;

    /// <summary>
    /// Whether all trains that could go there are out. False if the player has no such train at all: the place itself tells the player so.
    /// </summary>
    bool AreTrainsAway(ITripTarget target)
    {
        var trains = context.GetManager<TripPresenter>()!.GetTrainsFor(target);
        return trains.Count > 0 && !trains.Exists(IsAtHome);

        bool IsAtHome(TrainData train) => Trains.CanBeDispatched(train.InstanceId, context.ServerTime)
            || Trains.IsWaitingForUnload(train.InstanceId, context.ServerTime);
    }

    /// <summary>
    /// Whether nothing can be done for a job until the factories have made what it needs: what is in stock would fill no train, and the
    /// rest is ordered, or no more can be ordered.
    /// </summary>
    public bool IsInTheWorks(JobData job)
    {
        var supply = job.GetRemaining().GetSupply(context);
        return !supply.IsStored && supply.ToCollect == 0 && Factories.FindMaker(job.ArticleId) is { } factory
            && (!factory.HasFreeSlot(context.ServerTime) || !supply.EnoughAt.IsNever())
            && context.GetManager<TripPresenter>()!.GetTrainsFor(job).TrueForAll(train => job.WouldLeaveHalfEmpty(train, context));
    }

    /// <summary>Returns the longest trip that trains have to make for what a job still lacks.</summary>
    public TimeSpan GetLongestTrip(JobData job) => job.JobType.IsDepletable
        ? job.GetTravelTime(context)
        : Goods.GetNeeds(job.GetRemaining()).Where(one => Goods.Stored(one.Id) < one.Amount)
            .Select(one => one.GetFetchTime(context)).DefaultIfEmpty().Max();

    /// <summary>
    /// Returns a step that can be done at once for one of the jobs that need an article. Jobs with complete goods come first, then the one
    /// that the player opened last, then those with a story. A player who came from a job of the guild is led back there.
    /// </summary>
    public GoalStep? NextStepWith(int articleId) => FindGuildJobToReturnTo(articleId) is { } shared
        ? GoTo(shared)
        : Goods.GetJobs().Where(job => !job.IsFinished() && Goods.GetNeeds(job.GetRemaining()).Any(one => one.Id == articleId))
            .OrderBy(job => (!Goods.HasAllFor(job), job.UniqueId != context.Jobs.LastOpened, !job.JobType.HasLine)).Select(NextStep)
            .FirstOrDefault(static step => step is { IsWaiting: false });

    JobData? FindGuildJobToReturnTo(int articleId) => Goods.Stored(articleId) == 0 ? null : context.Guild.GetJobs().Find(job =>
        job.UniqueId == context.Jobs.LastOpened && job.ArticleId == articleId && !job.IsFinished() && IsTrainFreeFor(job));

    /// <summary>
    /// Returns why no train can be sent. If a job's goods are missing, and nobody can get them since every dispatcher is busy, that is why.
    /// It never is for a guild's job, whose dispatchers fetch no goods.
    /// </summary>
    public TrainDispatchError FindObstacle(ITripTarget target)
    {
        var error = Trains.GetTripTargetDispatchErrorState(context.ServerTime, target);
        if (error != TrainDispatchError.NotEnoughArticles || target.GetDispatcherCategory(context) != ContentCategory.Regular
            || !Trains.AreSlotsFull(ContentCategory.Regular, context.ServerTime)) return error;
        var needed = ((JobData)target).GetRemaining();
        return needed.GetSupply(context).Missing == needed.Amount && Provide(needed) is { IsForTrain: true }
            ? TrainDispatchError.TrainSlotsFull
            : error;
    }

    /// <summary>
    /// Whether the player can only wait for this amount of an article: no train can leave for it, or all of it is on its way or being made.
    /// </summary>
    public bool MustWaitFor(Article needed) => Provide(needed) is { IsWaiting: true };

    /// <summary>Returns the index of the first missing article that the player can get without just waiting; -1 if there is none.</summary>
    public int FindObtainable(IReadOnlyList<Article> missing) =>
        missing.Index().FirstOrDefault(one => !MustWaitFor(Goods.WithStock(one.Item)), (-1, default)).Index;

    /// <summary>
    /// Returns the step that unloads the trains. If the warehouse is full, a free train makes room by delivering the job's goods, provided
    /// that there are enough of them for the trip.
    /// </summary>
    GoalStep Unload(JobData job)
    {
        bool hasRoom = context.HasRoomForCargo(ContentCategory.Regular), takesGoods = !job.IsFinished() && !job.JobType.IsDepletable;
        return !hasRoom && takesGoods && context.Dispatchers.CountReady(ContentCategory.Regular, IsWorthSending) > 0
            ? GoTo(job)
            : new(
                (hasRoom ? "hud.step.unload" : "dispatch.make_room").Translate(),
                from => context.UnloadTrains(ContentCategory.Regular, from));

        bool IsWorthSending(TrainData train) =>
            context.GetManager<TripPresenter>()!.IsValid(job, train) && !job.WouldLeaveHalfEmpty(train, context);
    }

    GoalStep GoTo(JobData job) =>
        Step(job.JobType.IsDepletable ? "hud.step.fetch" : "hud.step.deliver", job.ArticleId, () => Visit(job));

    /// <summary>
    /// Returns the step that gets an article; null if the player has no source of it yet. A factory that isn't built yet is no source:
    /// building it is a job of its own. If the player has yet to take it over, the step leads there.
    /// </summary>
    GoalStep? Provide(Article needed)
    {
        var supply = needed.GetSupply(context);
        if (!supply.IsStored)
        {
            if (CanUnload(needed.Id))
                return new("hud.step.unload".Translate(), from => context.UnloadTrains(ContentCategory.Regular, from));
            if (Goods.FindLoad(needed.Id) is { } load)
                return Step("hud.step.collect", needed.Id, () => context.Popups.Open(new LogisticsCenterParameters(load.Id)));
        }
        if (context.GetManager<DestinationPresenter>()!.FindSources(needed.Id).FirstOrDefault() is { } source)
            return IsTrainFreeFor(source) && !AreTrainsAway(source) && supply.Missing > 0
                ? Step("hud.step.fetch", needed.Id, () => Visit(source))
                : WaitForTrain(supply.OnTrains > 0 || supply.Coming != null);
        if (Factories.FindMaker(needed.Id) is { } factory)
            return factory.Definition.LevelFrom <= Level ? Make(factory, supply) : null;
        return context.ScreenNavigator.FindReadyFactory() is { } ready && ready.GetProductForLevel(needed.Id, Level) != null
            ? Step("hud.step.make", needed.Id, () => context.ScreenNavigator.ToFactory(ready.Id, needed.Id))
            : null;
    }

    /// <summary>
    /// Returns the step that makes a product. What is finished of it, or keeps an order from its slot, is collected first, and goods that
    /// the next order lacks are fetched first.
    /// </summary>
    GoalStep Make(FactoryData factory, Supply supply)
    {
        var needed = supply.Needed;
        var make = Step("hud.step.make", needed.Id, ToFactory);
        if (factory.Definition.GetProductForLevel(needed.Id, Level) is not { } recipe) return make;
        if (supply.ToCollect > 0) return Step("hud.step.collect", needed.Id, ToFactory);
        if (factory.ProductOrders.Exists(static order => order.IsStuck))
            return Step("hud.step.collect", factory.ProductOrders[0].Product.Id, ToFactory);
        int orders = recipe.CountOrders(supply.Missing);
        if (orders == 0 || !factory.HasFreeSlot(context.ServerTime))
            return Step("hud.step.making", needed.Id, ToFactory) with { IsWaiting = true };
        var lacking = recipe.Articles.FirstOrDefault(one => Goods.Stored(one.Id) < one.Amount);
        return lacking.Id == 0 ? make : Provide(lacking.WithAmount(lacking.Amount * orders)) ?? make;

        void ToFactory() => context.ScreenNavigator.ToFactory(factory.Id, needed.Id);
    }

    /// <param name="isComing">Whether a train is out for the job. Otherwise, all trains are busy elsewhere.</param>
    GoalStep WaitForTrain(bool isComing) => new(
        (isComing ? "hud.step.wait" : "hud.step.busy").Translate(),
        _ => context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular))) { IsWaiting = true, IsForTrain = true };

    GoalStep Step(string key, int articleId, Action go) => new(
        key.Translate(context.Definitions.Get<ArticleDefinition>(articleId).NameLocaKey.Translate()), _ => go());
}

static class JobGuideExtensions
{
    /// <summary>
    /// Returns the id of the factory to visit next: one that the player can take over now, else the first one with finished products, else
    /// the first one that can make at once what jobs or the town lack, idle ones before busy ones, else the newest. While the player has
    /// none, it is the first one even if that is still being built.
    /// </summary>
    public static int? GetMostPressing(this IFactoryModel model, PresentationContext context)
    {
        if (context.ScreenNavigator.FindReadyFactory() is { } ready) return ready.Id;
        if (!model.GetFactories().Any() && model.GetNextFactory() is { } first && first.LevelFrom <= context.GetModel<IPlayerModel>().Level)
            return first.Id;
        var (factories, goods) = (context.OpenFactories(), new GoodsGuide(context));
        return (factories.Find(factory => factory.GetFinishedProductsCount(context.ServerTime) > 0)
            ?? factories.Find(goods.IsIdleInVain) ?? factories.Find(goods.CanMakeLacking)
            ?? factories.LastOrDefault(static factory => factory.Definition.ContentCategory != ContentCategory.Event))?.Id;
    }
}
