namespace Hollowmere.Models.Contracts;

public record struct SpeedUpContractInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>Ends the wait before a contract can be used, for gems.</summary>
[Command("Contract:SpeedUp")]
public sealed class SpeedUpContract : CommandBase<GameModelContext, SpeedUpContractInput>
{
    protected override ICommandOutputData? Execute(SpeedUpContractInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || contract.UsableFrom is not { } end) return null;
        if (!TryPay(Context, id.ListId, end)) return null;
        contracts.SpeedUp(id, Context.ServerTime);
        return CommandOutput.Server;
    }

    internal static bool TryPay(GameModelContext context, int listId, DateTime end)
    {
        if (context.Definitions.Find<ContractListDefinition>(listId) is not { } list) return false;
        var price = context.GetSpeedUpPrice(end, 1) * list.SpeedUpPriceCoefficient;
        return context.TrySpend(price, CommonEvents.ItemName.SpeedUpContract);
    }
}

public record struct SpeedUpContractReservationInput(int ContractListId, int Slot) : ICommandInputData;

/// <summary>Ends a reservation, for gems: the reward can be taken at once.</summary>
[Command("Contract:ReservationSpeedUp")]
public sealed class SpeedUpContractReservation : CommandBase<GameModelContext, SpeedUpContractReservationInput>
{
    protected override ICommandOutputData? Execute(SpeedUpContractReservationInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || contract.IsAway() || contract.ReservedUntil is not { } end) return null;
        if (!SpeedUpContract.TryPay(Context, id.ListId, end)) return null;
        contracts.SpeedUpReservation(id, Context.ServerTime);
        return CommandOutput.Server;
    }
}

/// <summary><c>VideoStartedAt</c> is the time at which the video began.</summary>
public record struct SpeedUpContractWithVideoInput(int ContractListId, int Slot, DateTime VideoStartedAt) : ICommandInputData;

[Command("Contract:SpeedUpWithVideo")]
public sealed class SpeedUpContractWithVideo : CommandBase<GameModelContext, SpeedUpContractWithVideoInput>
{
    protected override ICommandOutputData? Execute(SpeedUpContractWithVideoInput input)
    {
        var contracts = Context.Get<ContractModel>();
        var id = new ContractId(input.ContractListId, input.Slot);
        if (!contracts.TryGet(id, out var contract) || contract.UsableFrom is null) return null;
        if (Context.Definitions.Find<ContractListDefinition>(id.ListId) is null) return null;
        if (contracts.GetNextVideoSpeedUpAt(id.ListId) > Context.ServerTime) return null;
        contracts.SpeedUpWithVideo(id, Context.ServerTime);
        return CommandOutput.Server;
    }
}
