namespace Hollowmere.Models.Slots;

public static class SlotEvents
{
    /// <param name="Id">The slot list.</param>
    /// <param name="Slot">The slot within it.</param>
    public readonly record struct OnSlotPurchased(int Id, int Slot) : IEvent;
}
