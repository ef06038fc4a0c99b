namespace Hollowmere.Models.Factories;

public readonly record struct CollectProductInput(int FactoryId, int Index) : ICommandInputData;

[Command("Factory:CollectProduct")]
public sealed class CollectProductCommand : CommandBase<GameModelContext, CollectProductInput>
{
    protected override ICommandOutputData? Execute(CollectProductInput input)
    {
        var now = Context.ServerTime;
        var factories = Context.Get<FactoryModel>();
        var warehouse = Context.Get<WarehouseModel>();
        if (factories.GetFinishedProduct(input.FactoryId, input.Index, now) is not { } order || !warehouse.CanAdd(order.Product))
            return null;

        warehouse.Add(order.Product);
        factories.CollectProduct(input.FactoryId, input.Index, now);
        return CommandOutput.Server;
    }
}
