namespace Hollowmere.Ui;

/// <summary>
/// Calculates how many goods jobs need, and how much of that is in the warehouse, on its way or being made. Contracts for whose goods the
/// player has looked count like jobs.
/// </summary>
sealed class GoodsGuide(PresentationContext context)
{
    ITrainModel Trains => context.GetModel<ITrainModel>();
    IFactoryModel Factories => context.GetModel<IFactoryModel>();
    ILogisticsModel Tracks => context.GetModel<ILogisticsModel>();
    List<ProductDefinition> Products => field ??= context.Definitions.Get<ProductDefinition>()!;
    int Level => context.GetModel<IPlayerModel>().Level;

    /// <summary>
    /// Whether the warehouse holds what the job still needs. A clearing needs nothing from the warehouse: its goods are on the spot, and
    /// trains take them away.
    /// </summary>
    /// <param name="countsCollectable">Whether goods that lie ready in a factory or the logistics centre count as well.</param>
    public bool HasAllFor(JobData job, bool countsCollectable = false) => !job.IsFinished() && (job.JobType.IsDepletable
        || Stored(job.ArticleId) + (countsCollectable ? CountCollectable(job.ArticleId) : 0) >= job.GetRemainingAmount());

    /// <summary>Whether jobs need an article, and the warehouse, the trains and the factories have enough of it for all.</summary>
    public bool IsProvided(int articleId) => CountNeeded(articleId) > 0 && CountMissing(articleId) == 0;

    /// <summary>
    /// Returns how much of an article jobs need beyond what is in the warehouse, on trains or ordered from the factories.
    /// </summary>
    public int CountMissing(int articleId) =>
        Math.Max(0, CountNeeded(articleId) - StoredOrOrdered(articleId) - CountOnTrains(articleId) - (FindLoad(articleId)?.Amount ?? 0));

    /// <summary>Whether jobs need more of a product than is stored, or ordered from the factories.</summary>
    public bool IsLacking(int articleId) => CountNeeded(articleId) > StoredOrOrdered(articleId);

    /// <summary>Whether jobs would still have enough of an article without this amount.</summary>
    public bool CanSpare(Article goods) => Stored(goods.Id) - goods.Amount >= CountNeeded(goods.Id);

    /// <summary>Whether one of the town's orders requires more of a product than is stored, or ordered from the factories.</summary>
    public bool IsLackingForTown(int articleId)
    {
        var orders = new List<JobContractData>();
        context.GetModel<IContractModel>().GetJobContracts(
            orders, order => order.ReservedUntil == null && context.Jobs.IsContractSuitableForJobList(order));
        return orders.SelectMany(static order => order.Contract.Conditions)
            .Any(one => one.Id == articleId && one.Amount > StoredOrOrdered(articleId));
    }

    /// <summary>Whether the factory has room and goods for a product that jobs or orders of the town lack.</summary>
    public bool CanMakeLacking(FactoryData factory) => factory.HasFreeSlot(context.ServerTime)
        && factory.Definition.Products.Any(product =>
            factory.Definition.GetProductForLevel(product.Id, Level)?.Articles.All(one => Stored(one.Id) >= one.Amount) == true
            && (IsLacking(product.Id) || IsLackingForTown(product.Id)));

    /// <summary>Whether the factory stands still although it could produce what jobs or the town lack.</summary>
    public bool IsIdleInVain(FactoryData factory) =>
        factory.GetCurrentProduct(context.ServerTime, allowStuck: true) == null && CanMakeLacking(factory);

    /// <summary>
    /// Returns this amount or, if that is more, what is needed of the article to make everything that jobs still need of a product.
    /// </summary>
    public Article ForAllOrders(Article needed, int productId) =>
        needed.WithAmount(Math.Max(needed.Amount, CountUsed(needed.Id, productId)));

    /// <summary>Returns this amount or, if that is more, what all jobs together need of the article.</summary>
    public Article ForAllJobs(Article needed) => needed.WithAmount(Math.Max(needed.Amount, CountNeeded(needed.Id)));

    /// <summary>
    /// Returns how much of an article jobs need, also for products that are made of it. The stock of a product is deducted once, not for
    /// every job.
    /// </summary>
    int CountNeeded(int articleId) =>
        GetJobs().Where(job => job.ArticleId == articleId).Sum(static job => job.GetRemainingAmount())
        + GetSought().Where(one => one.Id == articleId).Sum(static one => one.Amount)
        + Products.Sum(product => CountUsed(articleId, product.Id));

    int CountUsed(int articleId, int productId) =>
        FindRecipe(productId) is { } recipe && recipe.Articles.FirstOrDefault(one => one.Id == articleId) is { Amount: > 0 } used
            ? used.Amount * CountOrdersLeft(recipe, CountNeeded(productId))
            : 0;

    /// <summary>Whether a contract for whose goods the player has looked needs this article, also for a product.</summary>
    public bool IsSought(int articleId) =>
        GetSought().Any(wanted => GetIngredients(wanted).Prepend(wanted).Any(one => one.Id == articleId));

    IEnumerable<Article> GetSought() => context.Jobs.SoughtContracts
        .Where(one => one.ReservedUntil == null && context.GetModel<IContractModel>().IsOffered(one, context.ServerTime))
        .SelectMany(static one => one.Conditions);

    public List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        context.GetModel<IJobModel>().GetJobs(jobs, job => !job.JobType.IsDepletable && context.Jobs.IsJobSuitableForJobList(job));
        return jobs;
    }

    /// <summary>Returns the goods that the factories still need to make what the job requires.</summary>
    public IEnumerable<Article> GetIngredients(JobData job) => GetIngredients(job.GetRemaining());

    /// <summary>Returns what a job requires, and what the factories still need to make that.</summary>
    public IEnumerable<Article> GetNeeds(JobData job) => [job.GetRemaining(), .. GetIngredients(job)];

    /// <summary>Returns the ingredients of a product, and the ingredients of those.</summary>
    IEnumerable<Article> GetIngredients(Article needed) => GetInputs(needed).SelectMany(one => GetIngredients(one).Prepend(one));

    /// <summary>Returns the ingredients of all orders that still have to be given to a factory for this amount of a product.</summary>
    public IEnumerable<Article> GetInputs(Article needed) => FindOrdersLeft(needed) is var (recipe, count)
        ? recipe.Articles.Select(one => one.WithAmount(one.Amount * count))
        : [];

    /// <summary>
    /// Returns the orders that still have to be given for this amount of a product; null if there are none, or if it can't be made yet.
    /// </summary>
    public (ProductLevelDefinition Recipe, int Count)? FindOrdersLeft(Article needed) =>
        FindRecipe(needed.Id) is { } recipe && CountOrdersLeft(recipe, needed.Amount) is > 0 and var count ? (recipe, count) : null;

    ProductLevelDefinition? FindRecipe(int articleId) =>
        Factories.GetByArticleId(articleId) is { } factory && factory.LevelFrom <= Level
            ? factory.GetProductForLevel(articleId, Level)
            : null;

    /// <summary>Returns how many orders still have to be given for this amount of a product.</summary>
    public int CountOrdersLeft(ProductLevelDefinition recipe, int needed) =>
        recipe.CountOrders(Math.Max(0, needed - StoredOrOrdered(recipe.Product.Id)));

    /// <summary>Whether a train that is back has an article on board. Trains of a guild's dispatchers bring no goods.</summary>
    public bool IsGoodWaiting(int articleId) => Trains.CountWaiting(articleId) > 0;

    /// <summary>
    /// Returns how much of an article trains are bringing, and when that is back. Loads that come after enough is back don't count.
    /// </summary>
    /// <param name="countsTracks">Whether a logistics track counts as well if it is back before trains could fetch all.</param>
    public (int Amount, DateTime BackAt) GetOnTheWay(Article needed, bool countsTracks = false)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        Trains.GetEnRoute(trains, ContentCategory.Regular);
        var loads = trains.Where(train => Trains.RequireCollect(train.InstanceId))
            .Select(train => (Trains.GetCargo(train.InstanceId), Trains.GetRoute(train.InstanceId).ArrivalTime));
        if (countsTracks && Tracks.GetByArticleId(needed.Id) is { } track && track.IsDispatched() && !track.IsCollectable(context.ServerTime)
            && track.CollectableFrom - context.ServerTime <= WithStock(needed).GetSupplyTime(context))
            loads = loads.Append((new(needed.Id, track.Amount), track.CollectableFrom));
        return Count(needed, loads);
    }

    /// <summary>
    /// Returns how much of an article lies finished in the factory that makes it, or is back in the logistics centre.
    /// </summary>
    public int CountCollectable(int articleId) => (FindLoad(articleId)?.Amount ?? 0) + Factories.GetOrders(articleId)
        .Where(order => order.IsFinished(context.ServerTime)).Sum(static order => order.Product.Amount);

    /// <summary>Returns the name of the factory that makes an article or, for other goods, of the logistics centre.</summary>
    public string WhereToCollect(int articleId) => (Factories.GetByArticleId(articleId)?.NameLocaKey ?? "GLD219").Translate();

    /// <summary>Returns the logistics track that is back with an article; null if there is none.</summary>
    public TrackData? FindLoad(int articleId) =>
        Tracks.GetByArticleId(articleId) is { } track && track.IsCollectable(context.ServerTime) ? track : null;

    /// <summary>
    /// Returns how much of a product factories are making, and when that is finished. Orders that come after enough is finished don't count.
    /// </summary>
    public (int Amount, DateTime ReadyAt) GetInTheWorks(Article needed) => Count(
        needed, Factories.GetOrders(needed.Id).Where(order => order.FinishesAt > context.ServerTime)
            .Select(static order => (order.Product, order.FinishesAt!.Value)));

    /// <summary>
    /// Returns a text that tells that trains are back with an article. If none are, it tells how much lies ready in a factory or the
    /// logistics centre or, if that is nothing, how much trains are bringing or factories are making, and when it will be there. Returns
    /// null if there is none of it anywhere.
    /// </summary>
    public string? DescribeIncoming(Article needed)
    {
        return IsGoodWaiting(needed.Id) ? "dispatch.back".Translate(NameOf(0))
            : CountCollectable(needed.Id) is > 0 and var ready
                ? "dispatch.made".Translate(ready, NameOf(ready), WhereToCollect(needed.Id))
            : Tell("dispatch.coming", GetOnTheWay(needed, countsTracks: true)) ?? Tell("dispatch.making", GetInTheWorks(needed));

        string NameOf(int amount) => context.Definitions.Get<ArticleDefinition>(needed.Id).GetNameLocaKey(amount).Translate();

        string? Tell(string key, (int Amount, DateTime At) coming) => coming.Amount == 0 ? null
            : key.Translate(coming.Amount, NameOf(coming.Amount), (coming.At - context.ServerTime).FromNow());
    }

    /// <summary>Adds up the loads of an article until there is enough, and returns when the last of them is there.</summary>
    static (int, DateTime) Count(Article needed, IEnumerable<(Article Goods, DateTime At)> loads)
    {
        var (amount, lastAt) = (0, default(DateTime));
        foreach (var (goods, at) in loads.Where(one => one.Goods.Id == needed.Id).OrderBy(static one => one.At))
        {
            if (amount >= needed.Amount) break;
            (amount, lastAt) = (amount + goods.Amount, at);
        }
        return (amount, lastAt);
    }

    /// <summary>Returns the whole amount that is needed of an article, given the missing part.</summary>
    public Article WithStock(Article missing) => missing.WithAmount(missing.Amount + Stored(missing.Id));

    public int Stored(int articleId) => context.GetModel<IWarehouseModel>().GetAmount(articleId);
    int StoredOrOrdered(int articleId) => Stored(articleId) + Factories.CountOrdered(articleId);

    /// <summary>Returns how much of an article is on trains, including those that wait to be unloaded.</summary>
    public int CountOnTrains(int articleId) => GetOnTheWay(new(articleId, int.MaxValue)).Amount + Trains.CountWaiting(articleId);
}

static class GoodsGuideExtensions
{
    /// <summary>Whether this is a destination whose goods the jobs need no more of, or the warehouse has no more room for.</summary>
    public static bool IsProvided(this ITripTarget target, PresentationContext context) => target is DestinationData
        && (target.FindsNoRoom(context) || new GoodsGuide(context).IsProvided(target.ArticleId));

    /// <summary>Whether this is a destination whose goods could not be unloaded.</summary>
    public static bool FindsNoRoom(this ITripTarget target, PresentationContext context) =>
        target is DestinationData && !context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(target.ArticleId);
}
