namespace Hollowmere.Models.Contracts;

/// <summary><c>Time</c> is that of the player's tap, so that client and server start the reservation at the same time.</summary>
public record ReserveContractInput(int ContractListId, DateTime Time, int Slot) : ICommandInputData;

public sealed record ReserveContractImmediatelyInput(int ContractListId, DateTime Time, int Slot)
    : ReserveContractInput(ContractListId, Time, Slot);

/// <summary>Hands the articles over; the reward can be taken when the reservation is over.</summary>
[Command("Contract:Reserve")]
public sealed class ReserveContract : CommandBase<GameModelContext, ReserveContractInput>
{
    protected override ICommandOutputData? Execute(ReserveContractInput input) => Execute(input, Context);

    public static ICommandOutputData? Execute(ReserveContractInput input, GameModelContext context)
    {
        var contracts = context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || !contracts.IsReservable(id)) return null;

        context.Get<WarehouseModel>().Remove(contract.Conditions);
        contracts.Reserve(id, input.Time);
        return CommandOutput.Server;
    }
}

[Command("Contract:Reserve", SendImmediately = true)]
public sealed class ReserveContractImmediately : CommandBase<GameModelContext, ReserveContractImmediatelyInput>
{
    protected override ICommandOutputData? Execute(ReserveContractImmediatelyInput input) => ReserveContract.Execute(input, Context);
}
