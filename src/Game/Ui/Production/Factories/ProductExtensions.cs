namespace Hollowmere.Ui;

/// <summary>What the views of a factory ask about its products.</summary>
public static class ProductExtensions
{
    /// <summary>How the product of an order was made when it was placed.</summary>
    public static ProductLevelDefinition GetLevelOf(this FactoryDefinition factory, ProductOrder order) =>
        factory.GetProductForLevel(order.Product.Id, order.Level) ?? factory.GetLowestProductLevel(order.Product.Id);

    /// <summary>What one order gives now, boosts included.</summary>
    public static int GetAmount(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        (int)decimal.Ceiling(product.Product.Amount * Multiplier(BoostCategory.FactoryProductAmount, factoryId, context));

    /// <summary>How long it takes now, boosts included.</summary>
    public static TimeSpan GetCraftTime(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        TimeSpan.FromSeconds((double)(product.CraftTime * Multiplier(BoostCategory.FactoryProductionTime, factoryId, context)));

    static decimal Multiplier(string category, int factoryId, PresentationContext context) =>
        context.GetModel<IBoostModel>().GetMultiplier(category, factoryId, context.ServerTime);
}
