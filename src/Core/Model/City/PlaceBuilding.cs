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

[Command(CommandName)]
public sealed class MoveBuildingToParcelCommand : CommandBase<GameModelContext, MoveBuildingToParcelData>
{
    const string CommandName = "CityLoop:Building:Move:ToParcel";
    internal const string FullParcel = "Trying to move building to full parcel.";

    protected override ICommandOutputData? Execute(MoveBuildingToParcelData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building) return null;
        if (!IsFree(city, input.Parcel, building)) return CommandOutput.Refused(FullParcel, CommandName);
        city.ChangeBuildingPosition(building, input.Parcel);
        return CommandOutput.Server;
    }

    /// <summary>Whether the parcel is the player's and nobody else's place.</summary>
    internal static bool IsFree(CityLoopModel city, int parcel, CityLoopBuildingData building) =>
        city.HasParcel(parcel) && (building.ParcelNumber == parcel || city.GetBuildingInstanceId(parcel) < 0);
}

public readonly record struct MoveBuildingToStashData(int BuildingId) : ICommandInputData;

/// <summary>Not while an upgrade task waits for it.</summary>
[Command(CommandName)]
public sealed class MoveBuildingToStashCommand : CommandBase<GameModelContext, MoveBuildingToStashData>
{
    const string CommandName = "CityLoop:Building:Move:ToStash";

    protected override ICommandOutputData? Execute(MoveBuildingToStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building) return Refuse("Trying to move non-existing building to inventory.");
        if (building.UpgradeTask is not null) return Refuse("Trying to move building with upgrade task to inventory.");
        if (building.IsInInventory) return Refuse("Trying to move building already in inventory to inventory.");
        city.MoveToInventory(building);
        return CommandOutput.Server;
    }

    static CommandOutput? Refuse(string reason) => CommandOutput.Refused(reason, CommandName);
}

public readonly record struct MoveBuildingFromStashData(int Parcel, int BuildingId) : ICommandInputData;

[Command(CommandName)]
public sealed class MoveBuildingFromStashCommand : CommandBase<GameModelContext, MoveBuildingFromStashData>
{
    const string CommandName = "CityLoop:Building:Move:FromStash";

    protected override ICommandOutputData? Execute(MoveBuildingFromStashData input)
    {
        var city = Context.Get<CityLoopModel>();
        if (city.GetBuildingByInstanceId(input.BuildingId) is not { } building) return Refuse("Trying to move non-existing building from inventory!");
        if (building.IsBuilt) return Refuse("Trying to move already built building from inventory.");
        if (!MoveBuildingToParcelCommand.IsFree(city, input.Parcel, building)) return Refuse(MoveBuildingToParcelCommand.FullParcel);
        city.MoveBuildingFromInventoryToParcel(building, input.Parcel);
        return CommandOutput.Server;
    }

    static CommandOutput? Refuse(string reason) => CommandOutput.Refused(reason, CommandName);
}
