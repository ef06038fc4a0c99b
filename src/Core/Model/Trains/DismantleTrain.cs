namespace Hollowmere.Models.Trains;

public record struct DismantleTrainInput(int TrainId) : ICommandInputData;

[Command("Train:Dismantle")]
public sealed class DismantleTrain : CommandBase<GameModelContext, DismantleTrainInput>
{
    protected override ValidationResult Validate(DismantleTrainInput input) => Validate(Context, [input.TrainId]);

    protected override ICommandOutputData? Execute(DismantleTrainInput input) => Dismantle(Context, [input.TrainId]);

    /// <summary>Checks whether all of these trains can be dismantled.</summary>
    internal static ValidationResult Validate(GameModelContext context, int[] trainIds)
    {
        var trains = context.Get<TrainModel>();
        foreach (int id in trainIds)
        {
            if (trains.GetById(id) is not { } train) return Fail(TrainErrors.NotOwned);
            if (trains.CanBeDismantled(train) != DismantleErrorState.None) return Fail(TrainErrors.CannotBeDismantled);
        }
        return Pass();
    }

    internal static CommandOutput Dismantle(GameModelContext context, int[] trainIds)
    {
        var trains = context.Get<TrainModel>();
        var parts = new ArticleGroup();
        foreach (int id in trainIds)
        {
            parts.Add(trains.StatCalculator.GetArticlesFromDismantle(trains.GetById(id)!));
            trains.Remove(id);
            context.Get<DestinationModel>().RemoveTrain(id);
        }
        context.Get<WarehouseModel>().Add(parts);
        context.EventAggregator.TriggerAsync(new TrainEvents.OnTrainsDismantled([.. trainIds], [.. parts]));
        return CommandOutput.Server;
    }
}

public record struct DismantleTrainsInput(int[]? TrainIds) : ICommandInputData;

[Command("TrainFleet:MassDismantle")]
public sealed class DismantleTrains : CommandBase<GameModelContext, DismantleTrainsInput>
{
    protected override ValidationResult Validate(DismantleTrainsInput input)
    {
        int[] ids = input.TrainIds ?? [];
        var result = DismantleTrain.Validate(Context, ids);
        if (result.IsFail) return result;
        return LeavesOneOfEachKind(ids) ? Pass() : Fail(TrainErrors.CannotBeDismantled);
    }

    protected override ICommandOutputData? Execute(DismantleTrainsInput input) => DismantleTrain.Dismantle(Context, input.TrainIds ?? []);

    /// <summary>
    /// Whether at least one train of each kind is left and no train is listed twice. Two trains can each be dismantled alone, but not
    /// together if they are the last of their kind.
    /// </summary>
    bool LeavesOneOfEachKind(int[] ids)
    {
        var trains = Context.Get<TrainModel>();
        return ids.Distinct().Count() == ids.Length && trains.LeavesOneOfEachKind(ids);
    }
}
