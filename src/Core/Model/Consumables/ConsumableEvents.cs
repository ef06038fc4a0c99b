namespace Hollowmere.Models.Consumable;

public static class ConsumableEvents
{
    /// <param name="Id">The consumable.</param>
    /// <param name="Amount">What the player now has of it.</param>
    public readonly record struct OnConsumableChanged(int Id, int Amount) : IEvent;
    public readonly record struct OnConsumableUsed(int Id) : IEvent;
}
