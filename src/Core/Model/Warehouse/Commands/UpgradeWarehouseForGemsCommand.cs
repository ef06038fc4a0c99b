namespace Hollowmere.Models.Warehouse;

public readonly record struct UpgradeWarehouseForGemsInput : ICommandInputData;

/// <summary>Upgrades the warehouse. Gems pay for the missing articles, the stock for the rest of the price.</summary>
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
