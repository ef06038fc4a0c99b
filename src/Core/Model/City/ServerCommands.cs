namespace Hollowmere.Models.City;

public sealed class CityLoopBuildingSpawnData : ICommandData
{
    public CityLoopBuildingSessionData? CityBuilding { get; set; }
}

/// <summary>Adds a building. Every building is added by this command of the server, even one that the player has bought.</summary>
[BackendCommand("CityLoop:Building:Spawn")]
public sealed class CityLoopBuildingSpawnCommand : BackendCommandBase<GameModelContext, CityLoopBuildingSpawnData>
{
    protected override void Execute(CityLoopBuildingSpawnData data)
    {
        if (data.CityBuilding is { } building) Context.Get<CityLoopModel>().AddBuilding(building, markAsNew: true, sendEvent: true);
    }
}

public sealed class CityLoopBuildingUpgradeTaskData : ICommandData
{
    public int BuildingId { get; set; }
    public CityBuildingUpgradeTask? UpgradeTask { get; set; }
}

[BackendCommand("CityLoop:Building:UpgradeTask")]
public sealed class CityLoopBuildingUpgradeTaskCommand : BackendCommandBase<GameModelContext, CityLoopBuildingUpgradeTaskData>
{
    protected override void Execute(CityLoopBuildingUpgradeTaskData data) =>
        Context.Get<CityLoopModel>().SetUpgradeTask(data.BuildingId, data.UpgradeTask);
}
