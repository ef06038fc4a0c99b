namespace Hollowmere.Models.Slots;

public interface ISlotModel : IReadOnlyModel
{
    /// <summary>Returns the player's slots in a list, initially those that are owned from the start; null for an unknown list.</summary>
    SlotListData? Get(int slotListId);

    /// <summary>Returns the number of the player's slots in a list; null if the list was neither loaded nor requested before.</summary>
    int? GetSlotCount(int slotListId);
}
