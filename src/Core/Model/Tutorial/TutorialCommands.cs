namespace Hollowmere.Models.Tutorial;

public record struct TutorialSequenceCompleteInput(string Group) : ICommandInputData;

[Command("Tutorial:Complete", SendImmediately = true)]
public sealed class TutorialSequenceCompleteCommand : CommandBase<GameModelContext, TutorialSequenceCompleteInput>
{
    protected override ICommandOutputData Execute(TutorialSequenceCompleteInput input)
    {
        Context.Get<TutorialModel>().SetTutorialSequenceComplete(input.Group);
        return CommandOutput.Server;
    }
}

/// <param name="TrainId">The train.</param>
/// <param name="Group">The sequence that asks. Only the server reads it.</param>
public sealed record TutorialTrainSpeedUpInput(int TrainId, string Group) : ICommandInputData;

/// <summary>Frees a train for the tutorial's next step, at no cost.</summary>
[Command("Tutorial:Train:SpeedUp")]
public sealed class TutorialTrainSpeedUpCommand : CommandBase<GameModelContext, TutorialTrainSpeedUpInput>
{
    protected override ICommandOutputData? Execute(TutorialTrainSpeedUpInput input)
    {
        var trains = Context.Get<TrainModel>();
        if (trains.GetById(input.TrainId) is null) return null;
        if (TryUnload(trains, input.TrainId)) return CommandOutput.Server;

        var route = trains.GetRoute(input.TrainId);
        if (route.HasArrived(Context.ServerTime)) return null;
        trains.SpeedUpTrain(input.TrainId);
        if (route.RouteType == RouteCategory.Destination) TryUnload(trains, input.TrainId);
        if (route.RouteType == RouteCategory.Job && Context.Get<JobModel>().GetJobByJobLocationId(route.DefinitionId) is { } job)
            SpeedUpTrain.UpdateJobCompletionTime(Context, job);
        return CommandOutput.Server;
    }

    /// <summary>Whether there was something to unload. The warehouse takes it, full or not.</summary>
    bool TryUnload(TrainModel trains, int trainId)
    {
        if (!trains.IsWaitingForUnload(trainId, Context.ServerTime)) return false;
        var cargo = trains.GetCargo(trainId);
        Context.Get<WarehouseModel>().Add(cargo);
        trains.UnloadAndTrySendToDepot(trainId, cargo.Amount);
        return true;
    }
}
