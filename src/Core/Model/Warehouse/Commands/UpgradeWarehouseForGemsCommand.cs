namespace Hollowmere.Models.Warehouse;

public readonly record struct UpgradeWarehouseForGemsInput : ICommandInputData;

/// <summary>Gems pay for what is missing of the price, the stock for the rest.</summary>
[Command("Warehouse:UpgradeForGems")]
public sealed class UpgradeWarehouseForGemsCommand : CommandBase<GameModelContext, UpgradeWarehouseForGemsInput>
{
    protected override ICommandOutputData? Execute(UpgradeWarehouseForGemsInput input)
    {
        var warehouse = Context.Get<WarehouseModel>();
        if (warehouse.GetReachableLevel() is not { } next) return null;
        if (!warehouse.TryPayWithGems(next.UpgradePrice, out var gems)) return null;

        warehouse.UpgradeWarehouse();
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.UpgradeWarehouse));
        return CommandOutput.Server;
    }
}
