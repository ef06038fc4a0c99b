namespace Hollowmere.Models.Contracts;

public record AcceptContractInput(int ContractListId, int Slot) : ICommandInputData;

public sealed record AcceptContractImmediatelyInput(int ContractListId, int Slot) : AcceptContractInput(ContractListId, Slot);

/// <summary>Removes the required articles, unless they were already handed over for the reservation, and pays the reward.</summary>
[Command("Contract:Accept")]
public sealed class AcceptContract : CommandBase<GameModelContext, AcceptContractInput>
{
    protected override ICommandOutputData? Execute(AcceptContractInput input) => Execute(input, Context);

    public static ICommandOutputData? Execute(AcceptContractInput input, GameModelContext context)
    {
        var contracts = context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract)) return null;
        if (contracts.GetContractList(id.ListId) is not { } list || list.HasExpired(context.ServerTime)) return null;
        if (!contracts.IsAcceptable(id) || !TryCollectReward(context, contract)) return null;

        contracts.TryGetJob(id, out var jobContract);
        contracts.Finish(id, context.ServerTime);
        if (jobContract is not null)
            context.EventAggregator.TriggerAsync(new JobContractEvents.OnJobContractRewardCollected(jobContract, contract.Reward));
        return CommandOutput.Server;
    }

    /// <summary>
    /// Exchanges the articles for the reward. Changes nothing and returns false if the warehouse has no room for the reward.
    /// </summary>
    static bool TryCollectReward(GameModelContext context, ContractData contract)
    {
        var warehouse = context.Get<WarehouseModel>();
        IReadOnlyList<Article> toHandOver = contract.IsReservationRequired ? [] : contract.Conditions;
        if (!warehouse.SimulateChanges(contract.GetRewardArticles(isDoubled: false, context), toHandOver)) return false;

        warehouse.Remove(toHandOver);
        context.AddReward(contract.Reward, RewardOptions.ApplyBoosts);
        return true;
    }
}

[Command("Contract:Accept", SendImmediately = true)]
public sealed class AcceptContractImmediately : CommandBase<GameModelContext, AcceptContractImmediatelyInput>
{
    protected override ICommandOutputData? Execute(AcceptContractImmediatelyInput input) => AcceptContract.Execute(input, Context);
}
