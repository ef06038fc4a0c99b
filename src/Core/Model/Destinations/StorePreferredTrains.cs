namespace Hollowmere.Models.Destinations;

public record struct StorePreferredTrainsInput(int DestinationId, int[]? TrainIds) : ICommandInputData;

[Command("Destination:Train:StorePreferred")]
public sealed class StorePreferredTrains : CommandBase<GameModelContext, StorePreferredTrainsInput>
{
    DestinationModel _destinationModel = null!;
    TrainModel _trainModel = null!;

    protected override void Init()
    {
        _destinationModel = Context.Get<DestinationModel>();
        _trainModel = Context.Get<TrainModel>();
    }

    protected override ValidationResult Validate(StorePreferredTrainsInput input)
    {
        if (_destinationModel.GetOrCreate(input.DestinationId) is null) return Fail(DestinationErrors.NotOwned);
        bool areOwned = Array.TrueForAll(input.TrainIds ?? [], id => _trainModel.GetById(id) is not null);
        return areOwned ? Pass() : Fail(TrainErrors.NotOwned);
    }

    protected override ICommandOutputData? Execute(StorePreferredTrainsInput input)
    {
        var destination = _destinationModel.GetOrCreate(input.DestinationId)!;
        int[] trains = input.TrainIds ?? [];
        destination.SetPreferredTrains(trains);
        destination.IsStored = true;
        Context.EventAggregator.TriggerAsync(new DestinationEvents.OnDestinationPreferredTrainsChanged(input.DestinationId, trains));
        return CommandOutput.Server;
    }
}
