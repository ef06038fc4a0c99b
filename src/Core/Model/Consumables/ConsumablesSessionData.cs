namespace Hollowmere.Models.Consumable;

public sealed class ConsumablesSessionData
{
    public List<ConsumableSessionData> Consumables { get; set; } = [];
}

public sealed class ConsumableSessionData
{
    public int DefinitionId { get; set; }
    public int Count { get; set; }
}
