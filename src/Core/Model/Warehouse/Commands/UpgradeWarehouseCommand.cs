namespace Hollowmere.Models.Warehouse;

public readonly record struct UpgradeWarehouseInput : ICommandInputData;

[Command("Warehouse:Upgrade")]
public sealed class UpgradeWarehouseCommand : CommandBase<GameModelContext, UpgradeWarehouseInput>
{
    protected override ICommandOutputData? Execute(UpgradeWarehouseInput input)
    {
        var warehouse = Context.Get<WarehouseModel>();
        if (warehouse.GetReachableLevel() is not { } next || !warehouse.TryPay(next.UpgradePrice)) return null;

        warehouse.UpgradeWarehouse();
        return CommandOutput.Server;
    }
}
