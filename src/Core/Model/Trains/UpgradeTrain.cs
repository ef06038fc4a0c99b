namespace Hollowmere.Models.Trains;

public record struct UpgradeTrainInput(int TrainId) : ICommandInputData;

[Command("Train:Upgrade")]
public sealed class UpgradeTrain : CommandBase<GameModelContext, UpgradeTrainInput>
{
    protected override ICommandOutputData? Execute(UpgradeTrainInput input)
    {
        var trains = Context.Get<TrainModel>();
        var warehouse = Context.Get<WarehouseModel>();
        var price = new List<Article>();
        if (trains.GetById(input.TrainId) is not { } train) return null;
        if (!trains.StatCalculator.TryGetUpgradePrice(train, price, 1) || !warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        trains.LevelUp(train.InstanceId);
        return CommandOutput.Server;
    }
}
