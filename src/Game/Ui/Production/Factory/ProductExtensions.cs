using Hollowmere.Models.Boosts;
using Hollowmere.Models.Factories;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>What the views of a factory ask about its products.</summary>
public static class ProductExtensions
{
    /// <summary>How the product of an order was made when it was placed.</summary>
    public static ProductLevelDefinition GetLevelOf(this FactoryDefinition factory, ProductOrder order) =>
        factory.GetProductForLevel(order.Product.Id, order.Level) ?? factory.GetLowestProductLevel(order.Product.Id);

    /// <summary>What one order gives now, boosts included.</summary>
    public static int GetAmount(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        (int)decimal.Ceiling(product.Product.Amount * context.GetModel<IBoostModel>().GetMultiplier(BoostCategory.FactoryProductAmount, factoryId, context.ServerTime));

    /// <summary>How long it takes now, boosts included.</summary>
    public static TimeSpan GetCraftTime(
        this ProductLevelDefinition product, int factoryId, PresentationContext context) => TimeSpan.FromSeconds(
        (double)(product.CraftTime * context.GetModel<IBoostModel>().GetMultiplier(BoostCategory.FactoryProductionTime, factoryId, context.ServerTime)));
}
