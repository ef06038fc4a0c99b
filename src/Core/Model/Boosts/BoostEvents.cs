namespace Hollowmere.Models.Boosts;

public static class BoostEvents
{
    /// <param name="Duration">The time that was added; negative for an endless boost.</param>
    public readonly record struct OnBoostStarted(int DefinitionId, TimeSpan Duration) : IEvent;
    public readonly record struct OnBoostExpired(int DefinitionId) : IEvent;
    public readonly record struct OnBoostCategoryChanged(string Category) : IEvent;
}
