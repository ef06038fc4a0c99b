namespace Hollowmere.Models.Slots;

/// <summary>Which slots of each list the player owns.</summary>
[Model("slot_lists")]
public sealed class SlotModel : ModelBase<SlotsSessionData>, ISlotModel
{
    readonly Dictionary<int, SlotListData> _slotLists = [];

    protected override void Init(SlotsSessionData? initialData)
    {
        foreach (var list in initialData?.SlotLists ?? []) Add(list.Id, list.Slots);
    }

    /// <summary>Leaves out lists without bought slots: merely asking for a list creates it, which must not change the export.</summary>
    public override SlotsSessionData Export() => new()
    {
        SlotLists = [.. _slotLists.Values.OrderBy(list => list.Id).Select(Export).Where(list => list.Slots is { Count: > 0 })],
    };

    public SlotListData? Get(int slotListId) =>
        _slotLists.TryGetValue(slotListId, out var list) || Add(slotListId) && _slotLists.TryGetValue(slotListId, out list) ? list : null;

    public int? GetSlotCount(int slotListId) => _slotLists.TryGetValue(slotListId, out var list) ? list.Count : null;

    /// <summary>Adds a list with the slots that are owned from the start. Returns false if there is no such list.</summary>
    public bool Add(int id) => Add(id, null);

    bool Add(int id, List<int>? boughtSlots)
    {
        if (Context.Definitions.Find<SlotListDefinition>(id) is not { } definition) return false;

        _slotLists[id] = new SlotListData(definition, boughtSlots);
        return true;
    }

    static SlotListSessionData Export(SlotListData list) =>
        new() { Id = list.Id, Slots = [.. list.Slots.Except(list.Definition.IntroSlots).Order()] };
}
