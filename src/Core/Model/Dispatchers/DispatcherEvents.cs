namespace Hollowmere.Models.Dispatchers;

public enum DispatcherCategory { Permanent, Temporary }

public static class DispatcherEvents
{
    /// <summary>The category is the one that the caller named; the id is 0 for a permanent dispatcher.</summary>
    public record struct OnDispatcherChanged(int ContentCategory, DispatcherCategory Category, int Id) : IEvent;
}

public static class DispatcherPresentationEvents
{
    /// <summary>The shop raises it before it sends the command, for the dispatcher that flies to its place.</summary>
    public record struct OnDispatcherPurchased(Vector3 FromPosition, int GainedCount, int ContentCategory,
        DispatcherCategory Category) : IEvent;
}
