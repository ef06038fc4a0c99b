namespace Hollowmere.Models.Contracts;

public record struct AcceptContractForGemsInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>Takes what is there of the articles; gems pay for the rest, but not for the time until a reserved contract's reward.</summary>
[Command("Contract:AcceptForGems")]
public sealed class AcceptContractForGems : CommandBase<GameModelContext, AcceptContractForGemsInput>
{
    protected override ICommandOutputData? Execute(AcceptContractForGemsInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || !contract.WasActivated()) return null;

        // A reservation has the articles already: nothing is missing.
        if (contract.ReservedUntil is not null) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(contract.Conditions, out _)) return null;

        if (contract.IsReservationRequired) contracts.Reserve(id, Context.ServerTime);
        else
        {
            Context.AddReward(contract.Reward, RewardOptions.ApplyBoosts);
            contracts.Finish(id, Context.ServerTime);
        }
        return Context.AwaitNext(id.ListId);
    }
}
