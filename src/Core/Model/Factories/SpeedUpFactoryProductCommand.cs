namespace Hollowmere.Models.Factories;

/// <param name="Index">The index of the order that the player saw in production. Only that order may be finished.</param>
public readonly record struct SpeedUpFactoryProductInput(int FactoryId, int Index) : ICommandInputData;

/// <summary>Finishes a product for gems and brings it into the warehouse, even a full one.</summary>
[Command("Factory:SpeedUpProduct")]
public sealed class SpeedUpFactoryProductCommand : CommandBase<GameModelContext, SpeedUpFactoryProductInput>
{
    protected override ICommandOutputData? Execute(SpeedUpFactoryProductInput input)
    {
        var now = Context.ServerTime;
        var factories = Context.Get<FactoryModel>();
        if (factories.GetInProduction(input.FactoryId, input.Index, now) is not { FinishesAt: { } finishesAt } order) return null;

        var warehouse = Context.Get<WarehouseModel>();
        var price = Context.GetSpeedUpPrice(finishesAt, 1);
        if (!warehouse.TryPay(price)) return null;

        warehouse.Add(order.Product);
        factories.SpeedUpProduct(input.FactoryId, now);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.SpeedUpFactoryProduct));
        return CommandOutput.Server;
    }
}
