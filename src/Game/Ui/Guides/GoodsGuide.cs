namespace Hollowmere.Ui;

/// <summary>Knows the goods that jobs need: how many, what of them lies in the warehouse, and what is on its way or being made.</summary>
sealed class GoodsGuide(PresentationContext context)
{
    ITrainModel Trains => context.GetModel<ITrainModel>();
    IFactoryModel Factories => context.GetModel<IFactoryModel>();
    List<ProductDefinition> Products => field ??= context.Definitions.Get<ProductDefinition>()!;
    int Level => context.GetModel<IPlayerModel>().Level;

    /// <summary>Whether the warehouse holds what the job still needs. What a clearing is rid of lies there.</summary>
    public bool HasAllFor(JobData job) =>
        !job.IsFinished() && (job.JobType.IsDepletable || Stored(job.ArticleId) >= job.GetRemainingAmount());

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

    /// <summary>So much of a good, or what goes into all that jobs still need of a product if that is more.</summary>
    public Article ForAllOrders(Article needed, int productId) =>
        needed.WithAmount(Math.Max(needed.Amount, CountUsed(needed.Id, productId)));

    /// <summary>So much of a good, or what all jobs together need of it if that is more.</summary>
    public Article ForAllJobs(Article needed) => needed.WithAmount(Math.Max(needed.Amount, CountNeeded(needed.Id)));

    /// <summary>Also for products that jobs need: what there is of one comes off once, not for every job.</summary>
    int CountNeeded(int articleId) =>
        GetJobs().Where(job => job.ArticleId == articleId).Sum(static job => job.GetRemainingAmount())
        + Products.Sum(product => CountUsed(articleId, product.Id));

    int CountUsed(int articleId, int productId) =>
        FindRecipe(productId) is { } recipe && recipe.Articles.FirstOrDefault(one => one.Id == articleId) is { Amount: > 0 } used
            ? used.Amount * CountOrdersLeft(recipe, CountNeeded(productId))
            : 0;

    public List<JobData> GetJobs()
    {
        var jobs = new List<JobData>();
        context.GetModel<IJobModel>().GetJobs(jobs, job => !job.JobType.IsDepletable && context.Jobs.IsJobSuitableForJobList(job));
        return jobs;
    }

    /// <summary>The goods that the works still need for what the job asks.</summary>
    public IEnumerable<Article> GetIngredients(JobData job) => GetIngredients(new Article(job.ArticleId, job.GetRemainingAmount()));

    /// <summary>What a job asks for, and what the works still need for that.</summary>
    public IEnumerable<Article> GetNeeds(JobData job) => [new(job.ArticleId, job.GetRemainingAmount()), .. GetIngredients(job)];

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
    public int CountOrdersLeft(ProductLevelDefinition recipe, int needed) =>
        recipe.CountOrders(Math.Max(0, needed - StoredOrOrdered(recipe.Product.Id)));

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

    public int Stored(int articleId) => context.GetModel<IWarehouseModel>().GetAmount(articleId);
    int StoredOrOrdered(int articleId) => Stored(articleId) + Factories.CountOrdered(articleId);

    /// <summary>Also what waits at home to be unloaded.</summary>
    public int CountOnTrains(int articleId) => GetOnTheWay(new(articleId, int.MaxValue)).Amount + Trains.CountWaiting(articleId);
}

static class GoodsGuideExtensions
{
    /// <summary>A destination whose goods the jobs have no more need of, or the warehouse no more room for.</summary>
    public static bool IsProvided(this ITripTarget target, PresentationContext context) => target is DestinationData
        && (target.FindsNoRoom(context) || new GoodsGuide(context).IsProvided(target.ArticleId));

    /// <summary>What trains would bring from there could not be unloaded.</summary>
    public static bool FindsNoRoom(this ITripTarget target, PresentationContext context) =>
        target is DestinationData && !context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(target.ArticleId);
}
