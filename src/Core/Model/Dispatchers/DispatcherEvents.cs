namespace Hollowmere.Models.Dispatchers;

public enum DispatcherCategory { Permanent, Temporary }

public static class DispatcherEvents
{
    /// <summary>
    /// <c>ContentCategory</c> is the one that the caller has given, not its reference category. <c>Id</c> is 0 for a permanent dispatcher.
    /// </summary>
    public record struct OnDispatcherChanged(int ContentCategory, DispatcherCategory Category, int Id) : IEvent;
}

public static class DispatcherPresentationEvents
{
    /// <summary>Triggered by the shop before it sends the command, for the animation in which the dispatcher flies to its place.</summary>
    public record struct OnDispatcherPurchased(Vector3 FromPosition, int GainedCount, int ContentCategory,
        DispatcherCategory Category) : IEvent;
}
