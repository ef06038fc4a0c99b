namespace Hollowmere.Models.Hunt;

public readonly record struct MoveToSpotData(int DefinitionId, int Spot) : ICommandInputData;

[Command("TreasureHunt:MoveTo")]
public sealed class MoveToSpot : CommandBase<GameModelContext, MoveToSpotData>
{
    CommodityModel Commodities => Context.Get<CommodityModel>();

    protected override ValidationResult Validate(MoveToSpotData input)
    {
        if (Context.Get<TreasureHuntModel>().Get(input.DefinitionId) is not { } hunt) return Fail(TreasureHuntErrors.DoesNotExist);
        if (Context.Get<MapModel>().Get(hunt.MapId) is not { } map) return Fail(MapErrors.MapDoesNotExist);
        if (!Context.Get<WarehouseModel>().HasEnough(hunt.Definition.Price)) return Fail(WarehouseErrors.NotEnoughMaterials);
        if (!map.CanMoveTo(hunt.CurrentSpotId, input.Spot)) return Fail(MapErrors.SpotsAreNotConnected);
        return map[hunt.CurrentSpotId] is { IsResolved: false } ? Fail(MapErrors.SpotIsNotResolved) : Pass();
    }

    protected override ICommandOutputData Execute(MoveToSpotData input)
    {
        var hunt = Context.Get<TreasureHuntModel>().Get(input.DefinitionId)!;
        var spot = Context.Get<MapModel>().Get(hunt.MapId)![input.Spot]!;
        Context.Get<WarehouseModel>().Remove(hunt.Definition.Price);
        hunt.MoveTo(spot.Id);
        if (spot.Definition.Category == SpotCategory.City) Deliver(hunt, spot);
        if (spot.Definition.Category == SpotCategory.Finish) Finish(hunt);
        Context.EventAggregator.TriggerAsync(new TreasureHuntEvents.OnTreasureHuntMovedTo(hunt.Id, spot.Id, spot.Position));
        return CommandOutput.Server;
    }

    /// <summary>Delivers the commodities that this city wants. They are paid for when the spot is resolved.</summary>
    void Deliver(TreasureHuntData hunt, SpotData city)
    {
        foreach (int id in hunt.AssignedCommodities.ToList())
        {
            if (Commodities.Get(id) is not { } commodity || commodity.Definition.MapSpotId != city.Id) continue;
            hunt.Consume(id, commodity.AssignedCount);
            Commodities.Remove(id, commodity.AssignedCount, removeFromAssigned: true);
        }
    }

    /// <summary>
    /// Ends the hunt and returns every unit on board: one that stayed assigned would be in no slot, and the player could not get it back.
    /// </summary>
    void Finish(TreasureHuntData hunt)
    {
        foreach (int id in hunt.AssignedCommodities) Commodities.Unassign(id, Commodities.Get(id)?.AssignedCount ?? 0);
        Context.Get<TreasureHuntModel>().Deactivate(hunt.Id);
    }
}
