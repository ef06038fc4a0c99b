namespace Hollowmere.Models.Regions;

public readonly record struct VisitRegionInput(int RegionId) : ICommandInputData;

[Command("Region:Visit")]
public sealed class VisitRegionCommand : CommandBase<GameModelContext, VisitRegionInput>
{
    protected override ICommandOutputData? Execute(VisitRegionInput input)
    {
        var regions = Context.Get<RegionModel>();
        if (regions.IsVisited(input.RegionId)) return null;

        regions.VisitRegion(input.RegionId);
        return CommandOutput.Server;
    }
}
