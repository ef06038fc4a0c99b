namespace Hollowmere.Models.Contracts;

public record struct ActivateContractInput(int ContractListId, int Slot) : ICommandInputData;

[Command("Contract:Activate")]
public sealed class ActivateContract : CommandBase<GameModelContext, ActivateContractInput>
{
    protected override ICommandOutputData? Execute(ActivateContractInput input)
    {
        var id = new ContractId(input.ContractListId, input.Slot);
        return Context.Get<ContractModel>().Activate(id, Context.ServerTime) ? CommandOutput.Server : null;
    }
}

public record struct RejectContractInput(int ContractListId, int Slot) : ICommandInputData;

[Command("Contract:Reject")]
public sealed class RejectContract : CommandBase<GameModelContext, RejectContractInput>
{
    protected override ICommandOutputData? Execute(RejectContractInput input)
    {
        var id = new ContractId(input.ContractListId, input.Slot);
        return Context.Get<ContractModel>().Remove(id, Context.ServerTime) ? Context.AwaitNext(id.ListId) : null;
    }
}
