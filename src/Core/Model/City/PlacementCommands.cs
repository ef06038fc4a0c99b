namespace Hollowmere.Models.City;

/// <param name="Rotation">In degrees.</param>
public readonly record struct ChangeBuildingRotationData(int BuildingId, int Rotation) : ICommandInputData;

[Command("CityLoop:Building:ChangeRotation")]
public sealed class ChangeBuildingRotationCommand : CommandBase<GameModelContext, ChangeBuildingRotationData>
{
    protected override ICommandOutputData? Execute(ChangeBuildingRotationData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is null) return null;

        city.ChangeBuildingRotation(input.BuildingId, input.Rotation);
        return CommandOutput.Server;
    }
}

public readonly record struct MoveBuildingToParcelData(int Parcel, int BuildingId) : ICommandInputData;

[Command(CommandName)]
public sealed class MoveBuildingToParcelCommand : CommandBase<GameModelContext, MoveBuildingToParcelData>
{
    public const string CommandName = "CityLoop:Building:Move:ToParcel";

    protected override ICommandOutputData? Execute(MoveBuildingToParcelData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (!city.IsFree(input.Parcel, input.BuildingId))
            return CommandOutput.Refused("Trying to move building to full parcel.", CommandName);
        if (city.GetBuildingByInstanceId(input.BuildingId) is null) return null;

        city.ChangeBuildingPosition(input.BuildingId, input.Parcel);
        return CommandOutput.Server;
    }
}

public readonly record struct MoveBuildingToStashData(int BuildingId) : ICommandInputData;

[Command(CommandName)]
public sealed class MoveBuildingToStashCommand : CommandBase<GameModelContext, MoveBuildingToStashData>
{
    public const string CommandName = "CityLoop:Building:Move:ToStash";

    protected override ICommandOutputData? Execute(MoveBuildingToStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building)
            return CommandOutput.Refused("Trying to move non-existing building to inventory.", CommandName);
        if (building.UpgradeTask is not null)
            return CommandOutput.Refused("Trying to move building with upgrade task to inventory.", CommandName);
        if (building.IsInInventory)
            return CommandOutput.Refused("Trying to move building already in inventory to inventory.", CommandName);

        city.MoveToInventory(building);
        return CommandOutput.Server;
    }
}

public readonly record struct MoveBuildingFromStashData(int Parcel, int BuildingId) : ICommandInputData;

[Command(CommandName)]
public sealed class MoveBuildingFromStashCommand : CommandBase<GameModelContext, MoveBuildingFromStashData>
{
    public const string CommandName = "CityLoop:Building:Move:FromStash";

    protected override ICommandOutputData? Execute(MoveBuildingFromStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building)
            return CommandOutput.Refused("Trying to move non-existing building from inventory!", CommandName);
        if (!building.IsInInventory)
            return CommandOutput.Refused("Trying to move already built building from inventory.", CommandName);
        if (!city.IsFree(input.Parcel, input.BuildingId))
            return CommandOutput.Refused("Trying to move building to full parcel.", CommandName);

        city.MoveBuildingFromInventoryToParcel(building, input.Parcel);
        return CommandOutput.Server;
    }
}
