namespace Hollowmere.Models.Hunt;

public readonly record struct PurchaseSlotData(int DefinitionId, int Slot) : ICommandInputData;

[Command("TreasureHunt:Slot:Purchase")]
public sealed class PurchaseSlot : CommandBase<GameModelContext, PurchaseSlotData>
{
    protected override ValidationResult Validate(PurchaseSlotData input)
    {
        if (Context.Get<TreasureHuntModel>().Get(input.DefinitionId) is not { } hunt) return Fail(TreasureHuntErrors.DoesNotExist);
        if (hunt.Slots.Contains(input.Slot)) return Fail(TreasureHuntErrors.SlotAlreadyPurchased);
        if (hunt.Definition.FindSlot(input.Slot) is not { } slot) return Fail(TreasureHuntErrors.SlotDoesNotExist);
        if (!Context.IsPlayable(Context.Get<EventModel>().GetByTreasureHuntId(hunt.Id)?.Id ?? 0))
            return Fail(TreasureHuntErrors.CannotDepart);
        return Context.Get<WarehouseModel>().HasEnough(slot.Price) ? Pass() : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData Execute(PurchaseSlotData input)
    {
        var hunt = Context.Get<TreasureHuntModel>().Get(input.DefinitionId)!;
        Context.Get<WarehouseModel>().Remove(hunt.Definition.FindSlot(input.Slot)!.Price);
        hunt.AddSlot(input.Slot);
        Context.EventAggregator.TriggerAsync(new TreasureHuntEvents.OnTreasureHuntSlotPurchased(hunt.Id, input.Slot));
        return CommandOutput.Server;
    }
}
