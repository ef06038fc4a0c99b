namespace Hollowmere.Models.Contracts;

public record struct AcceptContractForGemsInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>
/// Accepts a contract with the articles that the player has, and gems for the missing ones. If the contract needs a reservation, the player
/// still has to wait for the reward.
/// </summary>
[Command("Contract:AcceptForGems")]
public sealed class AcceptContractForGems : CommandBase<GameModelContext, AcceptContractForGemsInput>
{
    protected override ICommandOutputData? Execute(AcceptContractForGemsInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || !contract.WasActivated()) return null;

        // The articles were already handed over for the reservation.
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
