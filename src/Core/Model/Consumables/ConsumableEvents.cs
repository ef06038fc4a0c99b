namespace Hollowmere.Models.Consumable;

public static class ConsumableEvents
{
    /// <param name="Amount">The player's new amount.</param>
    public readonly record struct OnConsumableChanged(int Id, int Amount) : IEvent;
    public readonly record struct OnConsumableUsed(int Id) : IEvent;
}
