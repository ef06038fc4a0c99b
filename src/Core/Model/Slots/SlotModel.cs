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

    /// <summary>Asking for a list makes it, which must not show: only lists with bought slots leave.</summary>
    public override SlotsSessionData Export() => new()
    {
        SlotLists = [.. _slotLists.Values.OrderBy(list => list.Id).Select(Export).Where(list => list.Slots is { Count: > 0 })],
    };

    public SlotListData? Get(int slotListId) =>
        _slotLists.TryGetValue(slotListId, out var list) || Add(slotListId) && _slotLists.TryGetValue(slotListId, out list) ? list : null;

    public int? GetSlotCount(int slotListId) => _slotLists.TryGetValue(slotListId, out var list) ? list.Count : null;

    /// <summary>Holds a list with the slots owned from the start. False when there is no such list.</summary>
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
