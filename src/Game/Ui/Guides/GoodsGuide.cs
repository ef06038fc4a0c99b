namespace Hollowmere.Ui;

/// <summary>
/// Calculates how many goods jobs need, and compares that with what there is. Contracts for whose goods the player has looked count like
/// jobs.
/// </summary>
sealed class GoodsGuide(PresentationContext context)
{
    IFactoryModel Factories => context.GetModel<IFactoryModel>();
    ILogisticsModel Tracks => context.GetModel<ILogisticsModel>();
    List<ProductDefinition> Products => field ??= context.Definitions.Get<ProductDefinition>()!;
    int Level => context.GetModel<IPlayerModel>().Level;

    /// <summary>
    /// Whether the warehouse holds what the job still needs. A clearing needs nothing from the warehouse: its goods are on the spot, and
    /// trains take them away.
    /// </summary>
    /// <param name="countsReady">Whether goods that the player only has to unload or to collect count as well.</param>
    public bool HasAllFor(JobData job, bool countsReady = false) => !job.IsFinished() && (job.JobType.IsDepletable
        || Stored(job.ArticleId) >= job.GetRemainingAmount()
        || (countsReady && job.GetRemaining().GetSupply(context).IsReady));

    /// <summary>Whether jobs need an article, and no more of it has to be fetched or ordered for any of them.</summary>
    public bool IsProvided(int articleId) => SupplyForJobs(articleId) is { Needed.Amount: > 0, Missing: 0 };

    public bool IsLacking(int articleId) => SupplyForJobs(articleId).Missing > 0;

    /// <summary>Returns the account of an article for all jobs together.</summary>
    public Supply SupplyForJobs(int articleId) => new Article(articleId, CountNeeded(articleId)).GetSupply(context);

    /// <summary>Whether jobs would still have enough of an article without this amount.</summary>
    public bool CanSpare(Article goods) => Stored(goods.Id) - goods.Amount >= CountNeeded(goods.Id);

    /// <summary>Whether one of the town's orders requires more of a product than is stored, or ordered from the factories.</summary>
    public bool IsLackingForTown(int articleId)
    {
        var orders = new List<JobContractData>();
        context.GetModel<IContractModel>().GetJobContracts(
            orders, order => order.ReservedUntil == null && context.Jobs.IsContractSuitableForJobList(order));
        return orders.SelectMany(static order => order.Contract.Conditions)
            .Any(one => one.Id == articleId && one.GetSupply(context).Missing > 0);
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
            ? used.Amount * recipe.CountOrders(SupplyForJobs(productId).Missing)
            : 0;

    /// <summary>Whether a contract for whose goods the player has looked needs this article, also for a product.</summary>
    public bool IsSought(int articleId) =>
        GetSought().SelectMany(GetNeeds).Any(one => one.Id == articleId);

    IEnumerable<Article> GetSought() => context.Jobs.SoughtContracts
        .Where(one => one.ReservedUntil == null && context.GetModel<IContractModel>().IsOffered(one, context.ServerTime))
        .SelectMany(static one => one.Conditions);

    public List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        context.GetModel<IJobModel>().GetJobs(jobs, job => !job.JobType.IsDepletable && context.Jobs.IsJobSuitableForJobList(job));
        return jobs;
    }

    /// <summary>Returns this amount of an article, and everything that the factories still need to make it.</summary>
    public IEnumerable<Article> GetNeeds(Article needed) =>
        GetInputs(needed.GetSupply(context)).SelectMany(GetNeeds).Prepend(needed);

    /// <summary>Returns the ingredients of all orders that a factory still needs until there is enough of a product.</summary>
    public IEnumerable<Article> GetInputs(Supply supply) => FindOrdersLeft(supply) is var (recipe, count)
        ? recipe.Articles.Select(one => one.WithAmount(one.Amount * count))
        : [];

    /// <summary>
    /// Returns the orders that still have to be given until there is enough of a product; null if there are none, or if it can't be made
    /// yet.
    /// </summary>
    public (ProductLevelDefinition Recipe, int Count)? FindOrdersLeft(Supply supply) =>
        supply.Missing > 0 && FindRecipe(supply.Needed.Id) is { } recipe ? (recipe, recipe.CountOrders(supply.Missing)) : null;

    ProductLevelDefinition? FindRecipe(int articleId) =>
        Factories.GetByArticleId(articleId) is { } factory && factory.LevelFrom <= Level
            ? factory.GetProductForLevel(articleId, Level)
            : null;

    /// <summary>Whether a train that is back has an article on board. Trains of a guild's dispatchers bring no goods.</summary>
    public bool IsGoodWaiting(int articleId) => new Article(articleId, 0).GetSupply(context).ToUnload > 0;

    /// <summary>Returns the name of the factory that makes an article or, for other goods, of the logistics centre.</summary>
    public string WhereToCollect(int articleId) => (Factories.GetByArticleId(articleId)?.NameLocaKey ?? "GLD219").Translate();

    /// <summary>Returns the logistics track that is back with an article; null if there is none.</summary>
    public TrackData? FindLoad(int articleId) =>
        Tracks.GetByArticleId(articleId) is { } track && track.IsCollectable(context.ServerTime) ? track : null;

    /// <summary>
    /// Returns a text that tells that trains are back with an article. If none are, it tells how much lies ready in a factory or the
    /// logistics centre or, if that is nothing, how much trains are bringing or factories are making, and when it will be there. Returns
    /// null if there is none of it anywhere.
    /// </summary>
    public string? DescribeIncoming(Article missing)
    {
        var supply = WithStock(missing).GetSupply(context);
        return supply.ToUnload > 0 ? "dispatch.back".Translate(NameOf(0))
            : supply.ToCollect is > 0 and var ready ? "dispatch.made".Translate(ready, NameOf(ready), WhereToCollect(missing.Id))
            : supply.Coming is { } load ? (load.Place == LoadPlace.Factory ? "dispatch.making" : "dispatch.coming")
                .Translate(load.Amount, NameOf(load.Amount), (load.ReadyAt - context.ServerTime).FromNow())
            : null;

        string NameOf(int amount) => context.Definitions.Get<ArticleDefinition>(missing.Id).GetNameLocaKey(amount).Translate();
    }

    /// <summary>Returns the whole amount that is needed of an article, given the missing part.</summary>
    public Article WithStock(Article missing) => missing.WithAmount(missing.Amount + Stored(missing.Id));

    public int Stored(int articleId) => context.GetModel<IWarehouseModel>().GetAmount(articleId);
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
