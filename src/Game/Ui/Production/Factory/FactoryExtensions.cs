using Corvane.Common.Localization;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>What the views of a factory ask about its products.</summary>
public static class FactoryExtensions
{
    /// <summary>How the product of an order was made when it was placed.</summary>
    public static ProductLevelDefinition GetLevelOf(this FactoryDefinition factory, ProductOrder order) =>
        factory.GetProductForLevel(order.Product.Id, order.Level) ?? factory.ProductLevels[order.Product.Id][^1];

    /// <summary>What one order gives now, boosts included.</summary>
    public static int GetAmount(this ProductLevelDefinition product, int factoryId, PresentationContext context) =>
        (int)decimal.Ceiling(product.Product.Amount * context.GetModel<IBoostModel>().GetMultiplier(BoostCategory.FactoryProductAmount, factoryId, context.ServerTime));

    /// <summary>How long it takes now, boosts included.</summary>
    public static TimeSpan GetCraftTime(this ProductLevelDefinition product, int factoryId, PresentationContext context) => TimeSpan.FromSeconds(
        (double)(product.CraftTime * context.GetModel<IBoostModel>().GetMultiplier(BoostCategory.FactoryProductionTime, factoryId, context.ServerTime)));

    /// <summary>Asks the player, then takes the order back. One that has begun meanwhile stays.</summary>
    public static void Cancel(this FactoryData factory, ProductOrder order, PresentationContext context)
    {
        if (IsInProduction()) return;
        if (context.GetModel<IWarehouseModel>().SimulateChanges(factory.Definition.GetLevelOf(order).Articles, null))
            context.Popups.Open(new ConfirmationParameters(new BasicConfirmationStrategy("GUI192".Translate()), TakeBack));
        else
            FloatingNotificationTextProvider.ShowText("GUI090".Translate());

        bool IsInProduction() => factory.GetCurrentProduct(context.ServerTime, allowStuck: false) == order;

        void TakeBack()
        {
            if (!IsInProduction()) context.ProcessCommand(new CancelProductOrderInput(factory.Id, factory.GetProductIndex(order)));
        }
    }
}
