namespace Hollowmere.Models.Trains;

public sealed class TrainReturnedData : ICommandData
{
    public int TrainId { get; set; }
}

/// <summary>The server ends a trip, for instance because its job was withdrawn.</summary>
[BackendCommand(CommandName)]
public sealed class TrainReturned : BackendCommandBase<GameModelContext, TrainReturnedData>
{
    const string CommandName = "Train:ReturnFromJob";

    protected override void Execute(TrainReturnedData data)
    {
        var trains = Context.Get<TrainModel>();
        if (trains.GetById(data.TrainId) is null) Log.Error($"Train={data.TrainId} not found!", CommandName);
        else trains.SpeedUpTrain(data.TrainId);
    }
}
