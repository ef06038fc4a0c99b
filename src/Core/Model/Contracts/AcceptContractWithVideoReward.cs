namespace Hollowmere.Models.Contracts;

/// <summary><c>AcceptedAt</c> is the time at which the video began.</summary>
public record struct AcceptContractWithVideoRewardInput(int ContractListId, int Slot, DateTime AcceptedAt) : ICommandInputData;

/// <summary>Pays the double reward.</summary>
[Command("Contract:AcceptWithVideoReward")]
public sealed class AcceptContractWithVideoReward : CommandBase<GameModelContext, AcceptContractWithVideoRewardInput>
{
    protected override ICommandOutputData? Execute(AcceptContractWithVideoRewardInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var warehouse = Context.Get<WarehouseModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || !contract.WasActivated()) return null;
        if (contract.IsReservationActive(Context.ServerTime)) return null;

        IReadOnlyList<Article> toHandOver = contract.ReservedUntil is null ? contract.Conditions : [];
        if (!warehouse.HasEnough(toHandOver)) return null;
        if (!warehouse.SimulateChanges(contract.GetRewardArticles(isDoubled: true, Context), toHandOver)) return null;

        warehouse.Remove(toHandOver);
        Context.AddReward(contract.Reward, RewardOptions.DoubledAndBoosted);
        contracts.Finish(id, Context.ServerTime);
        return Context.AwaitNext(id.ListId);
    }
}
