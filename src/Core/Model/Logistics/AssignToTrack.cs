namespace Hollowmere.Models.Logistics;

public record struct AssignToTrackInput(int DefinitionId, int Slot, int TrainId) : ICommandInputData;

[Command("Logistics:Track:AssignTrain")]
public sealed class AssignToTrack : CommandBase<GameModelContext, AssignToTrackInput>
{
    LogisticsModel _logisticsModel = null!;
    TrainModel _trainModel = null!;
    SlotModel _slotModel = null!;

    protected override void Init()
    {
        _logisticsModel = Context.Get<LogisticsModel>();
        _trainModel = Context.Get<TrainModel>();
        _slotModel = Context.Get<SlotModel>();
    }

    protected override ValidationResult Validate(AssignToTrackInput input)
    {
        if (_logisticsModel.Get(input.DefinitionId) is not { } track) return Fail(LogisticsErrors.TrackNotOwned);
        if (track[input.Slot] != 0) return Fail(LogisticsErrors.SlotHasATrainAssigned);
        if (track.Definition[input.Slot] is not { } slot) return Fail(LogisticsErrors.SlotIsUndefined);
        if (_slotModel.Get(track.Definition.SlotListId)?.Slots.Contains(input.Slot) != true) return Fail(LogisticsErrors.SlotIsLocked);
        if (_trainModel.GetById(input.TrainId) is not { } train) return Fail(TrainErrors.NotOwned);
        if (!_trainModel.CanBeDispatched(input.TrainId, Context.ServerTime)) return Fail(TrainErrors.EnRoute);
        return TrainRequirementsEvaluator.IsMatch(slot.Requirements, train, useBoosts: false, Context)
            ? Pass()
            : Fail(TrainErrors.DoesNotMeetRequirements);
    }

    protected override ICommandOutputData? Execute(AssignToTrackInput input)
    {
        _logisticsModel.Get(input.DefinitionId)!.Assign(input.Slot, input.TrainId);
        _trainModel.SetRoute(input.TrainId, TrainRoute.FromLogisticsTrack(input.DefinitionId));
        Context.Get<DestinationModel>().RemoveTrain(input.TrainId);
        Context.EventAggregator.TriggerAsync(
            new LogisticsEvents.OnTrainAssignedToSlot(input.DefinitionId, input.Slot, input.TrainId));
        return CommandOutput.Server;
    }
}
