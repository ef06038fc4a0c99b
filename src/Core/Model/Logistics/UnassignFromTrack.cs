namespace Hollowmere.Models.Logistics;

public record struct UnassignFromTrackInput(int DefinitionId, int Slot, int TrainId) : ICommandInputData;

/// <summary>Takes a train off its track. This costs as many gems as skipping a whole run.</summary>
[Command("Logistics:Track:UnassignTrain")]
public sealed class UnassignFromTrack : CommandBase<GameModelContext, UnassignFromTrackInput>
{
    protected override ICommandOutputData? Execute(UnassignFromTrackInput input)
    {
        if (Context.Get<LogisticsModel>().Get(input.DefinitionId) is not { } track || track[input.Slot] == 0) return null;
        var warehouse = Context.Get<WarehouseModel>();
        var price = Context.GetSpeedUpPrice(track.Definition.Duration, 1);
        if (!warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        Context.Get<TrainModel>().ClearRoute(track[input.Slot]);
        track.Unassign(input.Slot);
        Context.EventAggregator.TriggerAsync(
            new LogisticsEvents.OnTrainUnassignedFromSlot(input.DefinitionId, input.Slot, input.TrainId));
        return CommandOutput.Server;
    }
}
