namespace Hollowmere.Models.Hunt;

public readonly record struct AssignCommodityData(int DefinitionId, int Commodity) : ICommandInputData;

public readonly record struct UnassignCommodityData(int DefinitionId, int Commodity) : ICommandInputData;

/// <summary>Loads one unit of a commodity for a treasure hunt.</summary>
[Command("TreasureHunt:Commodity:Assign")]
public sealed class AssignCommodity : CommandBase<GameModelContext, AssignCommodityData>
{
    protected override ValidationResult Validate(AssignCommodityData input)
    {
        if (Context.Get<TreasureHuntModel>().Get(input.DefinitionId) is not { } hunt) return Fail(TreasureHuntErrors.DoesNotExist);
        if (!hunt.HasFreeSlots()) return Fail(TreasureHuntErrors.NotEnoughFreeSlots);
        return Context.Get<CommodityModel>().CanAssign(input.Commodity, 1) ? Pass() : Fail(TreasureHuntErrors.CannotAssignCommodity);
    }

    protected override ICommandOutputData Execute(AssignCommodityData input)
    {
        Context.Get<CommodityModel>().Assign(input.Commodity, 1);
        Context.Get<TreasureHuntModel>().Get(input.DefinitionId)!.AssignCommodity(input.Commodity);
        return CommandOutput.Server;
    }
}

/// <summary>Unloads one unit of a commodity. Unloading its last unit frees the slot.</summary>
[Command("TreasureHunt:Commodity:Unassign")]
public sealed class UnassignCommodity : CommandBase<GameModelContext, UnassignCommodityData>
{
    protected override ValidationResult Validate(UnassignCommodityData input)
    {
        if (Context.Get<TreasureHuntModel>().Get(input.DefinitionId) is null) return Fail(TreasureHuntErrors.DoesNotExist);
        return Context.Get<CommodityModel>().CanUnassign(input.Commodity, 1) ? Pass() : Fail(TreasureHuntErrors.CannotUnassignCommodity);
    }

    protected override ICommandOutputData Execute(UnassignCommodityData input)
    {
        var commodities = Context.Get<CommodityModel>();
        commodities.Unassign(input.Commodity, 1);
        if (!commodities.CanUnassign(input.Commodity, 1))
            Context.Get<TreasureHuntModel>().Get(input.DefinitionId)!.UnassignCommodity(input.Commodity);
        return CommandOutput.Server;
    }
}
