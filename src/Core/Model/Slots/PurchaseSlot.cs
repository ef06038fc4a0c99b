namespace Hollowmere.Models.Slots;

/// <param name="Id">The slot list.</param>
/// <param name="Slot">The slot within it.</param>
public sealed record PurchaseSlotInput(int Id, int Slot) : ICommandInputData;

[Command("SlotList:PurchaseSlot")]
public sealed class PurchaseSlot : CommandBase<GameModelContext, PurchaseSlotInput>
{
    protected override ICommandOutputData? Execute(PurchaseSlotInput input)
    {
        var list = Context.Get<SlotModel>().Get(input.Id);
        var slot = list?.Definition.Slots.FirstOrDefault(slot => slot.Id == input.Slot);
        if (slot is null || list!.Slots.Contains(slot.Id) || !Context.Get<WarehouseModel>().TryPay(slot.Price)) return null;

        list.Add(slot.Id);
        Context.EventAggregator.TriggerAsync(new SlotEvents.OnSlotPurchased(input.Id, input.Slot));
        return CommandOutput.Server;
    }
}
