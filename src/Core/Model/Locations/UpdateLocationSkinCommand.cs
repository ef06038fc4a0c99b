namespace Hollowmere.Models.Locations;

public readonly record struct UpdateLocationSkinInput(int LocationId, int SkinId) : ICommandInputData;

[Command("Location:Skin:Change")]
public sealed class UpdateLocationSkinCommand : CommandBase<GameModelContext, UpdateLocationSkinInput>
{
    protected override ICommandOutputData Execute(UpdateLocationSkinInput input)
    {
        Context.Get<LocationModel>().UpdateLocationSkin(input.LocationId, input.SkinId);
        return CommandOutput.Server;
    }
}
