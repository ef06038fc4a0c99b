namespace Hollowmere.Models.Logistics;

public record struct PurchaseTrackInput(int DefinitionId) : ICommandInputData;

[Command("Logistics:Track:Purchase")]
public sealed class PurchaseTrack : CommandBase<GameModelContext, PurchaseTrackInput>
{
    protected override ICommandOutputData? Execute(PurchaseTrackInput input)
    {
        var tracks = Context.Get<LogisticsModel>();
        var warehouse = Context.Get<WarehouseModel>();
        if (Context.Definitions.Find<LogisticsTrackDefinition>(input.DefinitionId) is not { } definition) return null;
        if (tracks.Get(input.DefinitionId) is not null || !warehouse.HasEnough(definition.Price)) return null;

        warehouse.Remove(definition.Price);
        tracks.Add(new TrackData(definition));
        return CommandOutput.Server;
    }
}
