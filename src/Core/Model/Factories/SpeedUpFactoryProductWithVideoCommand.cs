namespace Hollowmere.Models.Factories;

public readonly record struct SpeedUpFactoryProductWithVideoInput(int FactoryId, int Index, DateTime VideoStartedAt) : ICommandInputData;

[Command("Factory:SpeedUpProductWithVideoReward")]
public sealed class SpeedUpFactoryProductWithVideoCommand : CommandBase<GameModelContext, SpeedUpFactoryProductWithVideoInput>
{
    protected override ICommandOutputData? Execute(SpeedUpFactoryProductWithVideoInput input)
    {
        var now = Context.ServerTime;
        var factories = Context.Get<FactoryModel>();
        if (factories.NextVideoSpeedUpAt > now) return null;
        if (factories.GetInProduction(input.FactoryId, input.Index, now) is not { } order) return null;

        Context.Get<WarehouseModel>().Add(order.Product);
        factories.SpeedUpProduct(input.FactoryId, now);
        factories.SetNextVideoSpeedUpFromTime(now);
        return CommandOutput.Server;
    }
}
