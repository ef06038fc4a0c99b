namespace Hollowmere.Models.Contracts;

public record RefreshContractListInput(int ContractListId) : ICommandInputData;

/// <summary>Requests the next contracts of an expired list from the server.</summary>
[Command("ContractList:Refresh")]
public sealed class RefreshContractList : CommandBase<GameModelContext, RefreshContractListInput>
{
    protected override ICommandOutputData? Execute(RefreshContractListInput input)
    {
        var list = Context.Get<ContractModel>().GetContractList(input.ContractListId);
        if (list is not { IsRefreshRequested: false } || !list.HasExpired(Context.ServerTime)) return null;
        Context.Get<ContractModel>().RequestRefresh(list, Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new ContractEvents.OnContractListRefreshRequested(input.ContractListId));
        return Context.AwaitNext(input.ContractListId);
    }
}

public record SpeedUpContractListInput(int ContractListId) : ICommandInputData;

/// <summary>Requests the next contracts of a list that has not expired yet. This costs gems.</summary>
[Command("ContractList:Refresh:SpeedUp")]
public sealed class SpeedUpContractList : CommandBase<GameModelContext, SpeedUpContractListInput>
{
    protected override ICommandOutputData? Execute(SpeedUpContractListInput input)
    {
        var now = Context.ServerTime;
        if (Context.Get<ContractModel>().GetContractList(input.ContractListId) is not { } list || list.HasExpired(now)) return null;

        var price = Context.GetSpeedUpPrice(list.ExpiresAt, list.Definition.ListSpeedUpPriceCoefficient);
        if (!Context.TrySpend(price, CommonEvents.ItemName.SpeedUpContractList)) return null;
        Context.Get<ContractModel>().RequestRefresh(list, Context.ServerTime);

        Context.EventAggregator.TriggerAsync(new ContractEvents.OnContractListRefreshRequested(input.ContractListId));
        return Context.AwaitNext(input.ContractListId);
    }
}

[MappedData]
public sealed class ContractListUpdatedData : ICommandData
{
    public ContractListSessionData ContractList { get; set; } = new();
}

[BackendCommand("ContractList:Update")]
public sealed class ContractListUpdated : BackendCommandBase<GameModelContext, ContractListUpdatedData>
{
    protected override void Execute(ContractListUpdatedData data) => Context.Get<ContractModel>().Add(data.ContractList);
}

public sealed class NewContractReceivedData : ICommandData
{
    public ContractSlotSessionData Contract { get; set; } = new();
}

[BackendCommand("Contract:New")]
public sealed class NewContractReceived : BackendCommandBase<GameModelContext, NewContractReceivedData>
{
    protected override void Execute(NewContractReceivedData data) => Context.Get<ContractModel>().Add(data.Contract);
}
