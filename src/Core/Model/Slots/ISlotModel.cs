namespace Hollowmere.Models.Slots;

public interface ISlotModel : IReadOnlyModel
{
    /// <summary>The player's slots of a list, at first those owned from the start; null for an unknown list.</summary>
    SlotListData? Get(int slotListId);

    /// <summary>Null for a list that nobody has asked for yet.</summary>
    int? GetSlotCount(int slotListId);
}
