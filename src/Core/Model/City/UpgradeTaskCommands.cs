using Hollowmere.Backend;

namespace Hollowmere.Models.City;

public readonly record struct SpeedUpUpgradeTaskData(int BuildingId) : ICommandInputData;

[Command("CityLoop:Building:UpgradeTask:SpeedUp")]
public sealed class SpeedUpUpgradeTaskCommand : CommandBase<GameModelContext, SpeedUpUpgradeTaskData>
{
    protected override ICommandOutputData? Execute(SpeedUpUpgradeTaskData input)
    {
        var now = Context.ServerTime;
        if (Context.Get<CityLoopModel>().GetBuildingByInstanceId(input.BuildingId) is not { UpgradeTask: { } task } building) return null;
        if (building.IsUpgradeTaskAvailable(now)) return null;
        var price = Context.GetSpeedUpPrice((task.AvailableFrom - now).TotalSeconds, 1);
        if (!Context.TrySpend(price, CommonEvents.ItemName.SpeedUpUpgradeTask)) return null;
        building.SpeedUpUpgradeTask(now);
        return CommandOutput.Server;
    }
}

public readonly record struct ReplaceUpgradeTaskData(int BuildingId) : ICommandInputData;

/// <summary>Replaces a task for nothing. Whoever sends it waits for the cooldown.</summary>
[Command("CityLoop:Building:UpgradeTask:Replace")]
public sealed class ReplaceUpgradeTaskCommand : CommandBase<GameModelContext, ReplaceUpgradeTaskData>
{
    protected override ICommandOutputData? Execute(ReplaceUpgradeTaskData input)
    {
        if (UpgradeBuildingCommand.FindReady(Context, input.BuildingId) is not { } building) return null;
        Context.Get<CityLoopModel>().ReplaceUpgradeTask(building, Context.ServerTime);
        return CommandOutput.Server;
    }
}

/// <summary>The article is gems or the mark of a rewarded video.</summary>
public readonly record struct ReplaceUpgradeTaskInstantlyData(int BuildingId, int ArticleId) : ICommandInputData;

[Command("CityLoop:Building:UpgradeTask:ReplaceInstantly")]
public sealed class ReplaceUpgradeTaskInstantlyCommand : CommandBase<GameModelContext, ReplaceUpgradeTaskInstantlyData>
{
    protected override ICommandOutputData? Execute(ReplaceUpgradeTaskInstantlyData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (UpgradeBuildingCommand.FindReady(Context, input.BuildingId) is not { } building || !TryPay(city, input.ArticleId)) return null;
        city.ReplaceUpgradeTaskInstantly(building, Context.ServerTime, input.ArticleId);
        return CommandOutput.Server;
    }

    bool TryPay(CityLoopModel city, int articleId) => articleId switch
    {
        Articles.Gems => Context.TryPayForReplacement(CityLoopModel.Replacement, CommonEvents.ItemName.ReplaceUpgradeTaskInstantly),
        Articles.VideoReward => city.NextVideoReplaceAt <= Context.ServerTime,
        _ => true
    };
}

public sealed class CityLoopBuildingSpawnData : ICommandData
{
    public CityLoopBuildingSessionData CityBuilding { get; set; } = new();
}

/// <summary>The only way in which buildings come, bought ones too.</summary>
[BackendCommand("CityLoop:Building:Spawn")]
public sealed class CityLoopBuildingSpawnCommand : BackendCommandBase<GameModelContext, CityLoopBuildingSpawnData>
{
    protected override void Execute(CityLoopBuildingSpawnData data) =>
        Context.Get<CityLoopModel>().AddBuilding(data.CityBuilding, markAsNew: true, sendEvent: true);
}

public sealed class CityLoopBuildingUpgradeTaskData : ICommandData
{
    public int BuildingId { get; set; }
    public CityBuildingUpgradeTask UpgradeTask { get; set; } = new();
}

[BackendCommand("CityLoop:Building:UpgradeTask")]
public sealed class CityLoopBuildingUpgradeTaskCommand : BackendCommandBase<GameModelContext, CityLoopBuildingUpgradeTaskData>
{
    protected override void Execute(CityLoopBuildingUpgradeTaskData data) =>
        Context.Get<CityLoopModel>().SetUpgradeTask(data.BuildingId, data.UpgradeTask);
}
