namespace Hollowmere.Models.Maps;

public readonly record struct ResolveSpotInput(string MapId, int SpotId) : ICommandInputData;

[Command("Map:Spot:Resolve")]
public sealed class ResolveSpot : CommandBase<GameModelContext, ResolveSpotInput>
{
    protected override ValidationResult Validate(ResolveSpotInput input)
    {
        var maps = Context.Get<MapModel>();
        if (maps.Get(input.MapId) is not { } map) return Fail(MapErrors.MapDoesNotExist);
        if (!map.TryGetSpot(input.SpotId, out var spot)) return Fail(MapErrors.SpotDoesNotExist);
        return spot.IsResolved ? Fail(MapErrors.SpotAlreadyResolved) : maps.ValidateSpot(spot);
    }

    protected override ICommandOutputData Execute(ResolveSpotInput input)
    {
        var maps = Context.Get<MapModel>();
        maps.ResolveSpot(maps.Get(input.MapId)![input.SpotId]!);
        maps.MarkAsResolved(input.MapId, input.SpotId);
        return CommandOutput.Server;
    }
}
