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

/// <param name="Group">The tutorial sequence that sends the command. Only the server reads it.</param>
public sealed record TutorialTrainSpeedUpInput(int TrainId, string Group) : ICommandInputData;

/// <summary>Ends a train's trip for free, so that the tutorial's next step can use the train.</summary>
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

    /// <summary>Unloads a train into the warehouse, even if that is full. Returns false if there was nothing to unload.</summary>
    bool TryUnload(TrainModel trains, int trainId)
    {
        if (!trains.IsWaitingForUnload(trainId, Context.ServerTime)) return false;
        var cargo = trains.GetCargo(trainId);
        Context.Get<WarehouseModel>().Add(cargo);
        trains.UnloadAndTrySendToDepot(trainId, cargo.Amount);
        return true;
    }
}
