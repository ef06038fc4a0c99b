namespace Hollowmere.Models.Destinations;

public static class DestinationEvents
{
    /// <summary><c>MultiplierDelta</c> is the new multiplier, not a difference.</summary>
    public record struct OnDestinationMultiplierChanged(int DestinationId, int MultiplierDelta) : IEvent;

    public record struct OnDestinationUpgraded(int DestinationId, int Level) : IEvent;
    public record struct OnDestinationPreferredTrainsChanged(int DestinationId, IReadOnlyList<int> TrainIds) : IEvent;
}

public static class DestinationErrors
{
    public const int NotOwned = 1010;
    public const int MaxedOut = 1020;
    public const int Expired = 1030;
    public const int TrainNotSuitable = 1040;
    public const int TrainLimitReached = 1041;
}
