namespace Hollowmere.Models.Factories;

public readonly record struct ExtendSlotsInput(int FactoryId) : ICommandInputData;

[Command("Factory:ExtendSlots")]
public sealed class ExtendSlotsCommand : CommandBase<GameModelContext, ExtendSlotsInput>
{
    protected override ICommandOutputData? Execute(ExtendSlotsInput input)
    {
        var factories = Context.Get<FactoryModel>();
        if (factories.GetFactory(input.FactoryId) is not { HasMaxSlots: false } factory || !factories.IsOpen(factory)) return null;
        var price = factories.GetSlotPrice(factory.Id);
        if (!Context.Get<WarehouseModel>().TryPay(price)) return null;

        factories.ExtendSlots(factory.Id, Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.BuyFactorySlot));
        return CommandOutput.Server;
    }
}
