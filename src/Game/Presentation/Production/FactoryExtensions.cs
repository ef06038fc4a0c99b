namespace Hollowmere.Presentation;

public static class FactoryExtensions
{
    /// <summary>Returns the path of the template that shows the factory from outside.</summary>
    public static string GetPrefabPath(this FactoryDefinition factory) => "FactoryPrefabs/" + factory.AssetName;

    /// <summary>
    /// Asks the player, then removes an order that has not begun from the queue. The articles that it has used are returned.
    /// </summary>
    public static void Cancel(ProductOrder? order, int factoryId, PresentationContext context, Action? onCancelConfirmed)
    {
        if (order == null || context.GetModel<IFactoryModel>().GetFactory(factoryId) is not { } factory || !IsWaiting()) return;
        var level = factory.Definition.GetProductForLevel(order.Product.Id, order.Level)
            ?? factory.Definition.GetLowestProductLevel(order.Product.Id);
        if (!context.GetModel<IWarehouseModel>().SimulateChanges(level.Articles, null))
        {
            context.Notifications.ShowTranslated("GUI090");
            return;
        }
        var question = new BasicConfirmationStrategy("GUI192".Translate())
        {
            Subject = Subject.Of(context.Definitions.Get<ArticleDefinition>(order.Product.Id), factory.Definition.NameLocaKey.Translate()),
            Holds = IsWaiting,
        };
        context.Popups.Open(new ConfirmationParameters(question, () =>
        {
            context.ProcessCommand(new CancelProductOrderInput(factoryId, factory.GetProductIndex(order)));
            onCancelConfirmed?.Invoke();
        }));

        bool IsWaiting() => factory.ProductOrders.Contains(order) && !order.IsFinished(context.ServerTime)
            && factory.GetCurrentProduct(context.ServerTime, allowStuck: false) != order;
    }

    /// <summary>Returns the lowest level of a product, which is the last in the list.</summary>
    public static ProductLevelDefinition GetLowestProductLevel(this FactoryDefinition factory, int productId) =>
        factory.ProductLevels[productId][^1];

    /// <summary>Returns the player's factories, the oldest first, without those that are of no use since their event is over.</summary>
    public static List<FactoryData> OpenFactories(this PresentationContext context) =>
        [.. context.GetModel<IFactoryModel>().GetFactories().Where(factory => context.GameModel.IsUseful(factory.Definition))];
}
