namespace Hollowmere.Models.City;

/// <param name="UsesAutoCollect">Only the backend reads it.</param>
public readonly record struct UpgradeBuildingData(int BuildingId, bool UsesAutoCollect = false) : ICommandInputData;

[Command("CityLoop:Building:Upgrade")]
public sealed class UpgradeBuildingCommand : CommandBase<GameModelContext, UpgradeBuildingData>
{
    protected override ICommandOutputData? Execute(UpgradeBuildingData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetAvailableTask(input.BuildingId) is not { } task || !Context.Get<WarehouseModel>().TryPay(task.RequiredArticles))
            return null;

        city.CompleteUpgradeTask(input.BuildingId);
        Context.AddReward(task.GetPayment(), RewardOptions.None);
        return CommandOutput.Server;
    }
}

/// <param name="UsesAutoCollect">Only the backend reads it.</param>
public readonly record struct UpgradeBuildingForGemsData(int BuildingId, bool UsesAutoCollect = false) : ICommandInputData;

[Command("CityLoop:Building:UpgradeForGems")]
public sealed class UpgradeBuildingForGemsCommand : CommandBase<GameModelContext, UpgradeBuildingForGemsData>
{
    protected override ICommandOutputData? Execute(UpgradeBuildingForGemsData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetAvailableTask(input.BuildingId) is not { } task) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(task.RequiredArticles, out var gems)) return null;

        city.CompleteUpgradeTask(input.BuildingId);
        Context.AddReward(task.GetPayment(), RewardOptions.None);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.BuildingUpgrade));
        return CommandOutput.Server;
    }
}
