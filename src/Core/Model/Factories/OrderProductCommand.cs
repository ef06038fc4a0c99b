namespace Hollowmere.Models.Factories;

public readonly record struct OrderProductInput(int FactoryId, int ArticleId) : ICommandInputData;

[Command("Factory:OrderProduct")]
public sealed class OrderProductCommand : CommandBase<GameModelContext, OrderProductInput>
{
    protected override ICommandOutputData? Execute(OrderProductInput input)
    {
        var factories = Context.Get<FactoryModel>();
        if (factories.GetOrderable(input.FactoryId, input.ArticleId) is not { } product) return null;
        if (!Context.Get<WarehouseModel>().TryPay(product.Articles)) return null;

        factories.AddProductOrder(input.FactoryId, input.ArticleId, Context.ServerTime);
        return CommandOutput.Server;
    }
}
