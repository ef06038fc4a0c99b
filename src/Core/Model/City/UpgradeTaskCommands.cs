namespace Hollowmere.Models.City;

public readonly record struct SpeedUpUpgradeTaskData(int BuildingId) : ICommandInputData;

/// <summary>Makes a waiting task available at once, for a price.</summary>
[Command("CityLoop:Building:UpgradeTask:SpeedUp")]
public sealed class SpeedUpUpgradeTaskCommand : CommandBase<GameModelContext, SpeedUpUpgradeTaskData>
{
    protected override ICommandOutputData? Execute(SpeedUpUpgradeTaskData input)
    {
        var now = Context.ServerTime;
        var building = Context.Get<CityLoopModel>().GetBuildingByInstanceId(input.BuildingId);
        if (building?.UpgradeTask is not { } task || building.IsUpgradeTaskAvailable(now)) return null;

        var price = Context.GetSpeedUpPrice(task.AvailableFrom, 1);
        if (!Context.TrySpend(price, CommonEvents.ItemName.SpeedUpUpgradeTask)) return null;

        building.SpeedUpUpgradeTask(now);
        return CommandOutput.Server;
    }
}

public readonly record struct ReplaceUpgradeTaskData(int BuildingId) : ICommandInputData;

/// <summary>Removes a task free of charge. The sender has to check the cooldown, because the command does not.</summary>
[Command("CityLoop:Building:UpgradeTask:Replace")]
public sealed class ReplaceUpgradeTaskCommand : CommandBase<GameModelContext, ReplaceUpgradeTaskData>
{
    protected override ICommandOutputData? Execute(ReplaceUpgradeTaskData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetAvailableTask(input.BuildingId) is null) return null;

        city.ReplaceUpgradeTask(input.BuildingId, Context.ServerTime);
        return CommandOutput.Server;
    }
}

/// <param name="ArticleId">The article with which the player pays: gems, or the one that stands for a rewarded video.</param>
public readonly record struct ReplaceUpgradeTaskInstantlyData(int BuildingId, int ArticleId) : ICommandInputData;

[Command("CityLoop:Building:UpgradeTask:ReplaceInstantly")]
public sealed class ReplaceUpgradeTaskInstantlyCommand : CommandBase<GameModelContext, ReplaceUpgradeTaskInstantlyData>
{
    protected override ICommandOutputData? Execute(ReplaceUpgradeTaskInstantlyData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetAvailableTask(input.BuildingId) is null || !TryPay(city, input.ArticleId)) return null;

        city.ReplaceUpgradeTaskInstantly(input.BuildingId, Context.ServerTime, input.ArticleId);
        return CommandOutput.Server;
    }

    bool TryPay(CityLoopModel city, int articleId) => articleId switch
    {
        Articles.VideoReward => city.NextVideoReplaceAt <= Context.ServerTime,
        Articles.Gems => Context.TryPayForReplacement(ReplacementCategory.BuildingTask, CommonEvents.ItemName.ReplaceUpgradeTaskInstantly),
        _ => false,
    };
}
