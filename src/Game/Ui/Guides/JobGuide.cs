namespace Hollowmere.Ui;

/// <summary>Knows the next thing to do for a job: to fetch or make its goods, to deliver them, or to wait.</summary>
sealed class JobGuide(PresentationContext context)
{
    ITrainModel Trains => context.GetModel<ITrainModel>();
    IFactoryModel Factories => context.GetModel<IFactoryModel>();
    List<ProductDefinition> Products => field ??= context.Definitions.Get<ProductDefinition>()!;
    int Level => context.GetModel<IPlayerModel>().Level;

    /// <summary>One that is back only has to be unloaded.</summary>
    bool IsTrainFree => context.Dispatchers.CountReady(ContentCategory.Regular) > 0
        || Trains.CountWaitingForUnload(ContentCategory.Regular) > 0;

    public void Visit(ILocationContent place) =>
        context.ScreenNavigator.NavigateToLocation(place, LocationParameters.OpenAndZoomIn);

    /// <summary>None when the job only waits to be collected, or nothing can be done for it.</summary>
    public GoalStep? NextStep(JobData job)
    {
        if (job.IsCollectable(context.ServerTime)) return null;
        if (job.IsFinished()) return WaitForTrain();
        if (Trains.CountWaitingForUnload(ContentCategory.Regular) > 0)
            return new("hud.step.unload".Translate(), from => context.UnloadTrains(ContentCategory.Regular, from));
        if (HasAllFor(job)) return IsTrainFree && !AreTrainsAway(job) ? GoTo(job) : WaitForTrain();
        return Provide(ForAllJobs(new(job.ArticleId, job.GetRemainingAmount())))
            ?? (Stored(job.ArticleId) > 0 && IsTrainFree ? GoTo(job) : null);
    }

    /// <summary>Whether the warehouse holds what the job still needs. What a clearing is rid of lies there.</summary>
    public bool HasAllFor(JobData job) =>
        !job.IsFinished() && (job.JobType.IsDepletable || Stored(job.ArticleId) >= job.GetRemainingAmount());

    /// <summary>Whether a train that the job accepts is at home, or on its way there.</summary>
    public bool HasTrainFor(JobData job)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetTrains(trains);
        return trains.Exists(train => Trains.IsTrainSuitableForTripTarget(train, job) && Trains.GetArticleAmountByTripTarget(train, job) > 0);
    }

    /// <summary>Whether only trains that are out would do for it. Of one that the player lacks, the job itself tells.</summary>
    bool AreTrainsAway(JobData job)
    {
        var trains = context.GetManager<TripPresenter>()!.GetTrainsFor(job);
        return trains.Count > 0 && !trains.Exists(train => Trains.CanBeDispatched(train.InstanceId, context.ServerTime));
    }

    /// <summary>
    /// Whether nothing can be done for a job until the works have made what it needs: what is there would fill no train, and the rest is
    /// ordered, or no more can be.
    /// </summary>
    public bool IsInTheWorks(JobData job)
    {
        var missing = new Article(job.ArticleId, job.GetRemainingAmount() - Stored(job.ArticleId));
        return missing.Amount > 0 && Factories.FindMaker(job.ArticleId) is { } factory
            && (!factory.HasFreeSlot(context.ServerTime) || GetInTheWorks(missing).Amount >= missing.Amount)
            && context.GetManager<TripPresenter>()!.GetTrainsFor(job).TrueForAll(train => job.WouldLeaveHalfEmpty(train, context));
    }

    /// <summary>The goods that the works still need for what the job asks.</summary>
    public IEnumerable<Article> GetIngredients(JobData job) => GetIngredients(new Article(job.ArticleId, job.GetRemainingAmount()));

    /// <summary>How far trains must go for what a job still lacks.</summary>
    public TimeSpan GetLongestTrip(JobData job) => job.JobType.IsDepletable
        ? job.GetTravelTime(context)
        : GetNeeds(job).Where(one => Stored(one.Id) < one.Amount).Select(one => one.GetFetchTime(context)).DefaultIfEmpty().Max();

    /// <summary>Whether jobs need a good, and the warehouse, the trains and the works have enough of it for all.</summary>
    public bool IsProvided(int articleId)
    {
        int needed = CountNeeded(articleId);
        return needed > 0 && StoredOrOrdered(articleId) + CountOnTrains(articleId) >= needed;
    }

    /// <summary>Whether jobs need more of a product than there is and the works have been told to make.</summary>
    public bool IsLacking(int articleId) => CountNeeded(articleId) > StoredOrOrdered(articleId);

    /// <summary>Whether jobs would still have enough of a good without so much of it.</summary>
    public bool CanSpare(Article goods) => Stored(goods.Id) - goods.Amount >= CountNeeded(goods.Id);

    /// <summary>Whether an order of the town asks for more of a product than there is and the works have been told to make.</summary>
    public bool IsLackingForTown(int articleId)
    {
        var orders = new List<JobContractData>();
        context.GetModel<IContractModel>().GetJobContracts(
            orders, order => order.ReservedUntil == null && context.Jobs.IsContractSuitableForJobList(order));
        return orders.SelectMany(static order => order.Contract.Conditions)
            .Any(one => one.Id == articleId && one.Amount > StoredOrOrdered(articleId));
    }

    /// <summary>Whether the factory has room and goods for a product that jobs lack.</summary>
    public bool CanMakeLacking(FactoryData factory) => factory.HasFreeSlot(context.ServerTime)
        && factory.Definition.Products.Any(product => IsLacking(product.Id)
            && factory.Definition.GetProductForLevel(product.Id, Level)?.Articles.All(one => Stored(one.Id) >= one.Amount) == true);

    /// <summary>Also for products that jobs need: what there is of one comes off once, not for every job.</summary>
    int CountNeeded(int articleId) =>
        GetJobs().Where(job => job.ArticleId == articleId).Sum(static job => job.GetRemainingAmount())
        + Products.Sum(product => CountUsed(articleId, product.Id));

    int CountUsed(int articleId, int productId) =>
        FindRecipe(productId) is { } recipe && recipe.Articles.FirstOrDefault(one => one.Id == articleId) is { Amount: > 0 } used
            ? used.Amount * CountOrdersLeft(recipe, CountNeeded(productId))
            : 0;

    /// <summary>What can be done at once for one of the jobs that need a good.</summary>
    public GoalStep? NextStepWith(int articleId) => GetJobs()
        .Where(job => GetNeeds(job).Any(one => one.Id == articleId)).Select(NextStep)
        .FirstOrDefault(static step => step is { IsWaiting: false });

    /// <summary>Whether a train that is back has on board what the target wants.</summary>
    public bool IsGoodWaiting(ITripTarget target) => IsGoodWaiting(target.ArticleId, target.GetDispatcherCategory(context));

    public bool IsGoodWaiting(int articleId, int contentCategory = ContentCategory.Regular) =>
        Trains.CountWaiting(articleId, contentCategory) > 0;

    /// <summary>What trains bring of it, and when the last of them is back. Those that come once there is enough do not count.</summary>
    public (int Amount, DateTime BackAt) GetOnTheWay(Article needed)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetEnRoute(trains, ContentCategory.Regular);
        return Count(needed, trains.Where(train => Trains.RequireCollect(train.InstanceId))
            .Select(train => (Trains.GetCargo(train.InstanceId), Trains.GetRoute(train.InstanceId).ArrivalTime)));
    }

    /// <summary>What the works make of it, and when the last order is done that it takes.</summary>
    public (int Amount, DateTime ReadyAt) GetInTheWorks(Article needed) => Count(
        needed, Factories.GetOrders(needed.Id).Where(order => order.FinishesAt > context.ServerTime)
            .Select(static order => (order.Product, order.FinishesAt!.Value)));

    /// <summary>What trains bring or the works make of it, and when. None when that is nothing.</summary>
    public string? TellComing(Article needed)
    {
        return Tell("dispatch.coming", GetOnTheWay(needed)) ?? Tell("dispatch.making", GetInTheWorks(needed));

        string? Tell(string key, (int Amount, DateTime At) coming) => coming.Amount == 0 ? null : key.Translate(
            coming.Amount, context.Definitions.Get<ArticleDefinition>(needed.Id).NameLocaKey.Translate(),
            (coming.At - context.ServerTime).FromNow());
    }

    static (int, DateTime) Count(Article needed, IEnumerable<(Article Goods, DateTime At)> loads)
    {
        var (amount, last) = (0, default(DateTime));
        foreach (var (goods, at) in loads.Where(one => one.Goods.Id == needed.Id).OrderBy(static one => one.At)
            .TakeWhile(_ => amount < needed.Amount))
        {
            amount += goods.Amount;
            last = at;
        }
        return (amount, last);
    }

    /// <summary>Whether only time brings so much of a good: no train can leave for it, or all is on its way or being made.</summary>
    public bool MustWaitFor(Article needed) => Provide(needed) is { IsWaiting: true };

    /// <summary>So much of a good, or what goes into all that jobs still need of a product if that is more.</summary>
    public Article ForAllOrders(Article needed, int productId) =>
        needed.WithAmount(Math.Max(needed.Amount, CountUsed(needed.Id, productId)));

    /// <summary>So much of a good, or what all jobs together need of it if that is more.</summary>
    Article ForAllJobs(Article needed) => needed.WithAmount(Math.Max(needed.Amount, CountNeeded(needed.Id)));

    GoalStep GoTo(JobData job) =>
        Step(job.JobType.IsDepletable ? "hud.step.fetch" : "hud.step.deliver", job.ArticleId, () => Visit(job));

    /// <summary>None when the player has no source of it yet. Works that do not stand yet are a job of their own.</summary>
    GoalStep? Provide(Article needed)
    {
        if (context.GetManager<DestinationPresenter>()!.FindSources(needed.Id).FirstOrDefault() is { } source)
            return IsTrainFree && Stored(needed.Id) + CountOnTrains(needed.Id) < needed.Amount
                ? Step("hud.step.fetch", needed.Id, () => Visit(source))
                : WaitForTrain();
        return Factories.FindMaker(needed.Id) is { } factory && factory.Definition.LevelFrom <= Level ? Make(factory, needed) : null;
    }

    /// <summary>Products that are ready are taken first; what the next order lacks is fetched.</summary>
    GoalStep Make(FactoryData factory, Article needed)
    {
        var make = Step("hud.step.make", needed.Id, ToFactory);
        if (factory.Definition.GetProductForLevel(needed.Id, Level) is not { } recipe) return make;
        if (factory.GetFinishedProductsCount(context.ServerTime) > 0) return Step("hud.step.collect", needed.Id, ToFactory);
        int orders = CountOrdersLeft(recipe, needed.Amount);
        if (orders == 0 || !factory.HasFreeSlot(context.ServerTime))
            return Step("hud.step.making", needed.Id, ToFactory) with { IsWaiting = true };
        var lacking = recipe.Articles.FirstOrDefault(one => Stored(one.Id) < one.Amount);
        return lacking.Id == 0 ? make : Provide(lacking.WithAmount(lacking.Amount * orders)) ?? make;

        void ToFactory() => context.ScreenNavigator.ToFactory(factory.Id, needed.Id);
    }

    List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        context.GetModel<IJobModel>().GetJobs(jobs, job => !job.JobType.IsDepletable && context.Jobs.IsJobSuitableForJobList(job));
        return jobs;
    }

    IEnumerable<Article> GetNeeds(JobData job) => [new(job.ArticleId, job.GetRemainingAmount()), .. GetIngredients(job)];

    /// <summary>Also those of a product that another one is made of.</summary>
    IEnumerable<Article> GetIngredients(Article needed) => GetInputs(needed).SelectMany(one => GetIngredients(one).Prepend(one));

    /// <summary>What goes into all orders that are still to be given for so much of a product.</summary>
    public IEnumerable<Article> GetInputs(Article needed) => FindOrdersLeft(needed) is var (recipe, count)
        ? recipe.Articles.Select(one => one.WithAmount(one.Amount * count))
        : [];

    /// <summary>The orders that are still to be given for so much of a product; null when it needs none, or cannot be made yet.</summary>
    public (ProductLevelDefinition Recipe, int Count)? FindOrdersLeft(Article needed) =>
        FindRecipe(needed.Id) is { } recipe && CountOrdersLeft(recipe, needed.Amount) is > 0 and var count ? (recipe, count) : null;

    ProductLevelDefinition? FindRecipe(int articleId) =>
        Factories.GetByArticleId(articleId) is { } factory && factory.LevelFrom <= Level
            ? factory.GetProductForLevel(articleId, Level)
            : null;

    /// <summary>How many orders are still to be given for so much of a product.</summary>
    int CountOrdersLeft(ProductLevelDefinition recipe, int needed) =>
        recipe.CountOrders(Math.Max(0, needed - StoredOrOrdered(recipe.Product.Id)));

    int Stored(int articleId) => context.GetModel<IWarehouseModel>().GetAmount(articleId);
    int StoredOrOrdered(int articleId) => Stored(articleId) + Factories.CountOrdered(articleId);

    /// <summary>Also what waits at home to be unloaded.</summary>
    int CountOnTrains(int articleId) => GetOnTheWay(new(articleId, int.MaxValue)).Amount + Trains.CountWaiting(articleId);

    GoalStep WaitForTrain() => new(
        "hud.step.wait".Translate(), _ => context.Popups.Open(new TrainFleetParameters(ContentCategory.Regular))) { IsWaiting = true };

    GoalStep Step(string key, int articleId, Action go) => new(
        key.Translate(context.Definitions.Get<ArticleDefinition>(articleId).NameLocaKey.Translate()), _ => go());
}

static class JobGuideExtensions
{
    /// <summary>
    /// The id of the factory that the player can take over now, else of the first that waits for him, else of the first that can make at
    /// once what jobs lack, else of his newest. While he has none, the first is meant even if it is still being built.
    /// </summary>
    public static int? GetMostPressing(this IFactoryModel model, PresentationContext context)
    {
        if (model.GetNextFactory() is { } next && next.LevelFrom <= context.GetModel<IPlayerModel>().Level
            && (context.ScreenNavigator.FindBuildingSite(next.Id) == null || !model.GetFactories().Any()))
            return next.Id;
        var factories = context.OpenFactories();
        return (factories.Find(factory => factory.GetFinishedProductsCount(context.ServerTime) > 0)
            ?? factories.Find(new JobGuide(context).CanMakeLacking)
            ?? factories.LastOrDefault(static factory => factory.Definition.ContentCategory != ContentCategory.Event))?.Id;
    }

    /// <summary>A destination whose goods the jobs have no more need of, or the warehouse no more room for.</summary>
    public static bool IsProvided(this ITripTarget target, PresentationContext context) => target is DestinationData
        && (target.FindsNoRoom(context) || new JobGuide(context).IsProvided(target.ArticleId));

    /// <summary>What trains would bring from there could not be unloaded.</summary>
    public static bool FindsNoRoom(this ITripTarget target, PresentationContext context) =>
        target is DestinationData && !context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(target.ArticleId);
}
