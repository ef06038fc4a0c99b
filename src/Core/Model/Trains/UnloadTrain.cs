namespace Hollowmere.Models.Trains;

public record struct UnloadTrainInput(int TrainId) : ICommandInputData;

/// <summary>Unloads what the warehouse has room for. The train waits with the rest.</summary>
[Command("Train:Unload")]
public sealed class UnloadTrain : CommandBase<GameModelContext, UnloadTrainInput>
{
    protected override ICommandOutputData? Execute(UnloadTrainInput input)
    {
        var trains = Context.Get<TrainModel>();
        var warehouse = Context.Get<WarehouseModel>();
        if (trains.GetById(input.TrainId) is null || !trains.IsWaitingForUnload(input.TrainId, Context.ServerTime)) return null;

        var cargo = trains.GetCargo(input.TrainId);
        int amount = Math.Min(warehouse.GetRemainingCapacity(cargo.Id), cargo.Amount);
        if (amount == 0) return null;

        warehouse.Add(cargo.WithAmount(amount));
        trains.UnloadAndTrySendToDepot(input.TrainId, amount);
        return CommandOutput.Server;
    }
}
