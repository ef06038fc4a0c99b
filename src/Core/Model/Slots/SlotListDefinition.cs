namespace Hollowmere.Models.Slots;

/// <summary>A list of slots that the player buys one by one.</summary>
[Table("slot_list")]
public sealed class SlotListDefinition : DefinitionBase, ISingleKeyDefinition
{
    int[]? _introSlots;
    List<SlotDefinition>? _slots;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("introductory_slots")] public string? IntroSlotsRaw { get; init; }

    public int Key => Id;

    /// <summary>The slots that the player owns from the start.</summary>
    public IReadOnlyList<int> IntroSlots => _introSlots ??= DefinitionUtils.ParseInts(IntroSlotsRaw, ';');

    public IReadOnlyList<SlotDefinition> Slots => _slots ??= ReadSlots();

    List<SlotDefinition> ReadSlots()
    {
        var id = Id;
        return [.. (Definitions.Get<SlotDefinition>(slot => slot.SlotListId == id) ?? []).OrderBy(slot => slot.Id)];
    }
}
