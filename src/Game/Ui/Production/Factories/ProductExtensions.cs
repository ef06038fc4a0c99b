namespace Hollowmere.Ui;

/// <summary>What the views of a factory ask about its products.</summary>
public static class ProductExtensions
{
    /// <summary>How the product of an order was made when it was placed.</summary>
    public static ProductLevelDefinition GetLevelOf(this FactoryDefinition factory, ProductOrder order) =>
        factory.GetProductForLevel(order.Product.Id, order.Level) ?? factory.GetLowestProductLevel(order.Product.Id);

    /// <summary>What the next order will give. Only the boosts that run when its turn comes count.</summary>
    public static int GetAmount(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        (int)decimal.Ceiling(product.Product.Amount * Multiplier(BoostCategory.FactoryProductAmount, factoryId, context));

    /// <summary>How long it will take, in the same way.</summary>
    public static TimeSpan GetCraftTime(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        TimeSpan.FromSeconds((double)(product.CraftTime * Multiplier(BoostCategory.FactoryProductionTime, factoryId, context)));

    public static int CountOrders(this ProductLevelDefinition recipe, int missing) =>
        (missing + recipe.Product.Amount - 1) / recipe.Product.Amount;

    /// <summary>None before they are built.</summary>
    public static FactoryData? FindMaker(this IFactoryModel factories, int articleId) =>
        factories.GetByArticleId(articleId) is { } definition ? factories.GetFactory(definition.Id) : null;

    /// <summary>What the works have made of a good or will make.</summary>
    public static IEnumerable<ProductOrder> GetOrders(this IFactoryModel factories, int articleId) =>
        factories.FindMaker(articleId)?.ProductOrders.Where(order => order.Product.Id == articleId) ?? [];

    public static int CountOrdered(this IFactoryModel factories, int articleId) =>
        factories.GetOrders(articleId).Sum(static order => order.Product.Amount);

    /// <summary>Whether a boost of that category will run when the next order begins.</summary>
    public static bool IsNextOrderBoosted(string category, int factoryId, PresentationContext context) =>
        context.GetModel<IBoostModel>().IsBoosted(category, factoryId, GetNextStart(factoryId, context));

    static decimal Multiplier(string category, int factoryId, PresentationContext context) =>
        context.GetModel<IBoostModel>().GetMultiplier(category, factoryId, GetNextStart(factoryId, context));

    /// <summary>When what is ordered now begins: behind all that is in the queue.</summary>
    static DateTime GetNextStart(int factoryId, PresentationContext context) =>
        context.GetModel<IFactoryModel>().GetFactory(factoryId)?.ProductOrders.LastOrDefault()?.FinishesAt is { } end
        && end > context.ServerTime ? end : context.ServerTime;
}
