namespace Hollowmere.Models.City;

/// <summary>In degrees.</summary>
public readonly record struct ChangeBuildingRotationData(int BuildingId, int Rotation) : ICommandInputData;

[Command("CityLoop:Building:ChangeRotation")]
public sealed class ChangeBuildingRotationCommand : CommandBase<GameModelContext, ChangeBuildingRotationData>
{
    protected override ICommandOutputData? Execute(ChangeBuildingRotationData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building) return null;
        city.ChangeBuildingRotation(building, input.Rotation);
        return CommandOutput.Server;
    }
}

public readonly record struct MoveBuildingToParcelData(int Parcel, int BuildingId) : ICommandInputData;

[Command("CityLoop:Building:Move:ToParcel")]
public sealed class MoveBuildingToParcelCommand : CommandBase<GameModelContext, MoveBuildingToParcelData>
{
    protected override ICommandOutputData? Execute(MoveBuildingToParcelData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building || !IsFree(city, input.Parcel, building)) return null;
        city.ChangeBuildingPosition(building, input.Parcel);
        return CommandOutput.Server;
    }

    /// <summary>Whether the parcel is the player's and nobody else's place.</summary>
    internal static bool IsFree(CityLoopModel city, int parcel, CityLoopBuildingData building) =>
        city.HasParcel(parcel) && (building.ParcelNumber == parcel || city.GetBuildingInstanceId(parcel) < 0);
}

public readonly record struct MoveBuildingToStashData(int BuildingId) : ICommandInputData;

/// <summary>Not while an upgrade task waits for it.</summary>
[Command("CityLoop:Building:Move:ToStash")]
public sealed class MoveBuildingToStashCommand : CommandBase<GameModelContext, MoveBuildingToStashData>
{
    protected override ICommandOutputData? Execute(MoveBuildingToStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { UpgradeTask: null, IsBuilt: true } building) return null;
        city.MoveToInventory(building);
        return CommandOutput.Server;
    }
}

public readonly record struct MoveBuildingFromStashData(int Parcel, int BuildingId) : ICommandInputData;

[Command("CityLoop:Building:Move:FromStash")]
public sealed class MoveBuildingFromStashCommand : CommandBase<GameModelContext, MoveBuildingFromStashData>
{
    protected override ICommandOutputData? Execute(MoveBuildingFromStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { IsInInventory: true } building) return null;
        if (!MoveBuildingToParcelCommand.IsFree(city, input.Parcel, building)) return null;
        city.MoveBuildingFromInventoryToParcel(building, input.Parcel);
        return CommandOutput.Server;
    }
}
