namespace Hollowmere.Models.Contracts;

public record struct PurchaseContractInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>Buys a slot. It waits for the contract that the server sends.</summary>
[Command("Contract:Purchase")]
public sealed class PurchaseContract : CommandBase<GameModelContext, PurchaseContractInput>
{
    protected override ValidationResult Validate(PurchaseContractInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (contracts.TryGet(id, out _)) return Fail(ContractErrors.SlotAlreadyPurchased);
        if (ContractSlotDefinition.Find(Context.Definitions, id) is not { } slot) return Fail(ContractErrors.SlotDefinitionNotFound);
        if (slot.Price.IsVideo() && contracts.GetNextVideoRentAt(id.ListId) > Context.ServerTime)
            return Fail(ContractErrors.VideoOnCooldown);
        if (!HasRunningEvent(id.ListId)) return Fail(ContractErrors.NoValidEventFound);
        return Context.Get<WarehouseModel>().HasEnough(slot.Price) ? Pass() : Fail(ContractErrors.InsufficientCurrency);
    }

    protected override ICommandOutputData? Execute(PurchaseContractInput input)
    {
        var id = new ContractId(input.ContractListId, input.Slot);
        Context.Get<WarehouseModel>().Remove(ContractSlotDefinition.Find(Context.Definitions, id)!.Price);
        Context.Get<ContractModel>().Add(ContractSlotSessionData.CreateEmpty(id));
        return CommandOutput.Server;
    }

    bool HasRunningEvent(int listId) =>
        Context.GetReadOnly<IEventModel>()?.GetByContractListId(listId) is { } timedEvent
        && !timedEvent.Activity.HasEnded(Context.ServerTime);
}
