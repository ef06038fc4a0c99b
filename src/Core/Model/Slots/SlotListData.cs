namespace Hollowmere.Models.Slots;

/// <summary>The player's slots of one list.</summary>
public sealed class SlotListData(SlotListDefinition definition, IEnumerable<int>? boughtSlots)
{
    readonly HashSet<int> _slots = [.. definition.IntroSlots, .. boughtSlots ?? []];

    public int Id => Definition.Id;
    public SlotListDefinition Definition { get; } = definition;
    public IReadOnlySet<int> Slots => _slots;
    public int Count => _slots.Count;
    public int MaxCount => Definition.Slots.Count;

    internal void Add(int slot) => _slots.Add(slot);
}
