using Hollowmere.Models.Warehouse;

namespace Hollowmere.Models.City;

/// <summary>Nothing collects the articles by itself yet.</summary>
public readonly record struct UpgradeBuildingData(int BuildingId, bool UsesAutoCollect = false) : ICommandInputData;

[Command("CityLoop:Building:Upgrade")]
public sealed class UpgradeBuildingCommand : CommandBase<GameModelContext, UpgradeBuildingData>
{
    protected override ICommandOutputData? Execute(UpgradeBuildingData input)
    {
        if (FindReady(Context, input.BuildingId) is not { UpgradeTask: { } task } building) return null;
        if (!Context.Get<WarehouseModel>().TryPay(task.RequiredArticles)) return null;
        Context.Get<CityLoopModel>().CompleteUpgradeTask(building);
        return CommandOutput.Server;
    }

    /// <summary>The building, if its task can be done now.</summary>
    internal static CityLoopBuildingData? FindReady(GameModelContext context, int buildingId) =>
        context.Get<CityLoopModel>().GetBuildingByInstanceId(buildingId) is { } building && building.IsUpgradeTaskAvailable(context.ServerTime)
            ? building
            : null;
}

public readonly record struct UpgradeBuildingForGemsData(int BuildingId, bool UsesAutoCollect = false) : ICommandInputData;

/// <summary>Gems pay for what is missing of the price.</summary>
[Command("CityLoop:Building:UpgradeForGems")]
public sealed class UpgradeBuildingForGemsCommand : CommandBase<GameModelContext, UpgradeBuildingForGemsData>
{
    protected override ICommandOutputData? Execute(UpgradeBuildingForGemsData input)
    {
        if (UpgradeBuildingCommand.FindReady(Context, input.BuildingId) is not { UpgradeTask: { } task } building) return null;
        if (!Context.Get<WarehouseModel>().TryPayWithGems(task.RequiredArticles, out var gems)) return null;
        Context.Get<CityLoopModel>().CompleteUpgradeTask(building);
        Context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(gems, CommonEvents.ItemName.BuildingUpgrade));
        return CommandOutput.Server;
    }
}
