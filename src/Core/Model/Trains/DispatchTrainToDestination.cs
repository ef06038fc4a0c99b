namespace Hollowmere.Models.Trains;

public record struct DispatchTrainToDestinationInput(int TrainId, int DestinationId) : ICommandInputData;

[Command("Train:DispatchToDestination")]
public sealed class DispatchTrainToDestination : CommandBase<GameModelContext, DispatchTrainToDestinationInput>
{
    DestinationModel _destinationModel = null!;
    TrainModel _trainModel = null!;

    protected override void Init()
    {
        _destinationModel = Context.Get<DestinationModel>();
        _trainModel = Context.Get<TrainModel>();
    }

    protected override ValidationResult Validate(DispatchTrainToDestinationInput input)
    {
        if (_destinationModel.ById(input.DestinationId) is not { } destination) return Fail(DestinationErrors.NotOwned);
        var now = Context.ServerTime;
        if (destination.IsFinished(now) || !Context.IsWanted(destination.Definition.Article)) return Fail(DestinationErrors.Expired);
        if (!_trainModel.IsTrainSuitableForTripTarget(input.TrainId, destination)) return Fail(DestinationErrors.TrainNotSuitable);
        if (!_trainModel.CanBeDispatched(input.TrainId, now)) return Fail(TrainErrors.EnRoute);
        return destination.IsTrainLimitReached(now) ? Fail(DestinationErrors.TrainLimitReached) : Pass();
    }

    protected override ICommandOutputData? Execute(DispatchTrainToDestinationInput input)
    {
        var destination = _destinationModel.ById(input.DestinationId)!;
        var train = _trainModel.GetById(input.TrainId)!;
        var cargo = new Article(destination.ArticleId, _trainModel.GetArticleAmountByTripTarget(train, destination));
        var now = Context.ServerTime;
        if (destination.IsTrainLimited())
        {
            destination.CountTrain(now);
            destination.IsStored = true;
        }
        double boostedDuration = BoostExtensions.CalculateDestinationBoostedDuration(Context.Get<BoostModel>(), destination, now);
        _trainModel.SetOnTrip(train.InstanceId, destination, new TrainLoad(cargo, requireCollect: true), boostedDuration);
        return CommandOutput.Server;
    }
}
