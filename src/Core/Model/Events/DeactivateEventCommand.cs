namespace Hollowmere.Models.Events;

public readonly record struct DeactivateEventCommandInput(int EventId) : ICommandInputData;

/// <summary>
/// Ends an event: its articles in the warehouse no longer change or take room, those on trains are lost, and its contracts are removed.
/// Client and server do this independently when the event has expired.
/// </summary>
[Command]
public sealed class DeactivateEventCommand : CommandBase<GameModelContext, DeactivateEventCommandInput>
{
    protected override ICommandOutputData? Execute(DeactivateEventCommandInput input)
    {
        if (Context.Get<EventModel>().Get(input.EventId) is not { } data) return null;
        Context.Get<WarehouseModel>().DeactivateEvent(data.Id);
        Context.Get<TrainModel>().DiscardCargo(data.Id);
        if (data.Definition.ContractListId != 0) Context.Get<ContractModel>().Remove(data.Definition.ContractListId, Context.ServerTime);
        return CommandOutput.Client;
    }
}
