namespace Hollowmere.Ui;

/// <summary>Helper methods for the views of a factory's products.</summary>
public static class ProductExtensions
{
    /// <summary>Returns the recipe that was valid when the order was placed.</summary>
    public static ProductLevelDefinition GetLevelOf(this FactoryDefinition factory, ProductOrder order) =>
        factory.GetProductForLevel(order.Product.Id, order.Level) ?? factory.GetLowestProductLevel(order.Product.Id);

    /// <summary>Returns how much the next order will give. Only the boosts that are active when its turn comes count.</summary>
    public static int GetAmount(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        (product.Product.Amount * Multiplier(BoostCategory.FactoryProductAmount, factoryId, context)).CeilToInt();

    /// <summary>Returns how long the next order will take, with the same boosts.</summary>
    public static TimeSpan GetCraftTime(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        TimeSpan.FromSeconds((double)(product.CraftTime * Multiplier(BoostCategory.FactoryProductionTime, factoryId, context)));

    public static int CountOrders(this ProductLevelDefinition recipe, int missing) =>
        (missing + recipe.Product.Amount - 1) / recipe.Product.Amount;

    /// <summary>Returns the factory that makes an article; null until it is built.</summary>
    public static FactoryData? FindMaker(this IFactoryModel factories, int articleId) =>
        factories.GetByArticleId(articleId) is { } definition ? factories.GetFactory(definition.Id) : null;

    /// <summary>Whether a boost of that category will run when the next order begins.</summary>
    public static bool IsNextOrderBoosted(string category, int factoryId, PresentationContext context) =>
        context.GetModel<IBoostModel>().IsBoosted(category, factoryId, GetNextStart(factoryId, context));

    static decimal Multiplier(string category, int factoryId, PresentationContext context) =>
        context.GetModel<IBoostModel>().GetMultiplier(category, factoryId, GetNextStart(factoryId, context));

    /// <summary>Returns when an order that is placed now will begin: after all others in the queue.</summary>
    static DateTime GetNextStart(int factoryId, PresentationContext context) =>
        context.GetModel<IFactoryModel>().GetFactory(factoryId)?.ProductOrders.LastOrDefault()?.FinishesAt is { } end
        && end > context.ServerTime ? end : context.ServerTime;
}
