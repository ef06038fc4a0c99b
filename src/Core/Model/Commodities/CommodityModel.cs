namespace Hollowmere.Models.Commodities;

/// <summary>The player's event tokens, free or placed in a slot. Impossible changes are ignored.</summary>
[Model("commodities")]
public sealed class CommodityModel : ModelBase<CommoditiesSessionData>, ICommodityModel
{
    readonly Dictionary<int, CommodityData> _commoditiesById = [];

    protected override void Init(CommoditiesSessionData? initialData)
    {
        foreach (var commodity in initialData?.Commodities ?? [])
            Hold(commodity.DefinitionId, commodity.AcquiredCount, commodity.AssignedCount);
    }

    public override CommoditiesSessionData Export() => new()
    {
        Commodities = [.. _commoditiesById.Values.OrderBy(commodity => commodity.DefinitionId).Select(Export)],
    };

    public CommodityData? Get(int definitionId) => _commoditiesById.GetValueOrDefault(definitionId);
    public IEnumerable<CommodityData> GetAll() => _commoditiesById.Values;

    public void Add(int commodityId, int amount)
    {
        if (Hold(commodityId, amount, 0)) TriggerEventAsync(new CommodityEvents.OnCommodityAdded(commodityId));
    }

    public void Remove(int commodityId, int amount, bool removeFromAssigned)
    {
        if (!(removeFromAssigned ? CanUnassign(commodityId, amount) : CanAssign(commodityId, amount))) return;

        var commodity = _commoditiesById[commodityId];
        if (removeFromAssigned) commodity.AssignedCount -= amount;
        else commodity.AcquiredCount -= amount;
        if (commodity.Count == 0) _commoditiesById.Remove(commodityId);
        TriggerEventAsync(new CommodityEvents.OnCommodityRemoved(commodityId));
    }

    public bool CanAssign(int commodityId, int amount) => Get(commodityId)?.AcquiredCount >= amount;

    public void Assign(int commodityId, int amount)
    {
        if (!CanAssign(commodityId, amount)) return;

        Place(commodityId, amount);
        TriggerEventAsync(new CommodityEvents.OnCommodityAssigned(commodityId, 0));
    }

    public bool CanUnassign(int commodityId, int amount) => Get(commodityId)?.AssignedCount >= amount;

    public void Unassign(int commodityId, int amount)
    {
        if (!CanUnassign(commodityId, amount)) return;

        Place(commodityId, -amount);
        TriggerEventAsync(new CommodityEvents.OnCommodityUnassigned(commodityId));
    }

    void Place(int commodityId, int amount)
    {
        var commodity = _commoditiesById[commodityId];
        commodity.AcquiredCount -= amount;
        commodity.AssignedCount += amount;
    }

    /// <summary>Adds to the player's amounts. Returns false if the commodity does not exist.</summary>
    bool Hold(int commodityId, int acquired, int assigned)
    {
        if (Context.Definitions.Find<CommodityDefinition>(commodityId) is not { } definition) return false;

        if (!_commoditiesById.TryGetValue(commodityId, out var commodity))
            _commoditiesById[commodityId] = commodity = new CommodityData(definition, 0, 0);
        commodity.AcquiredCount += acquired;
        commodity.AssignedCount += assigned;
        return true;
    }

    static CommoditySessionData Export(CommodityData commodity) => new()
    {
        DefinitionId = commodity.DefinitionId, AcquiredCount = commodity.AcquiredCount, AssignedCount = commodity.AssignedCount,
    };
}
