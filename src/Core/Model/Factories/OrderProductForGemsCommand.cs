namespace Hollowmere.Models.Factories;

public readonly record struct OrderProductForGemsInput(int FactoryId, int ArticleId) : ICommandInputData;

/// <summary>Orders a product with the materials in stock, and gems for the missing ones.</summary>
[Command("Factory:OrderProductForGems")]
public sealed class OrderProductForGemsCommand : CommandBase<GameModelContext, OrderProductForGemsInput>
{
    protected override ICommandOutputData? Execute(OrderProductForGemsInput input)
    {
        var factories = Context.Get<FactoryModel>();
        if (factories.GetOrderable(input.FactoryId, input.ArticleId) is not { } product) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(product.Articles, out var gems)) return null;

        factories.AddProductOrder(input.FactoryId, input.ArticleId, Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.FactoryProduct));
        return CommandOutput.Server;
    }
}
