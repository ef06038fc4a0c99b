namespace Hollowmere.Ui;

/// <summary>The flight of one item to a counter, or to where it is used.</summary>
/// <param name="Item">What flies.</param>
/// <param name="SourcePosition">Where the flight begins, in window pixels.</param>
/// <param name="Target">Where the item will land, as far as that is known when it sets off.</param>
/// <param name="StartDelay">How long the warehouse's panel waits after the flight before it counts, in seconds.</param>
/// <param name="ShowCount">Whether the amount is written beside it.</param>
/// <param name="Duration">In seconds; 0 for the usual one.</param>
public sealed record ItemAnimationData(
    Item Item, Vector3 SourcePosition, AnimationTarget Target, float StartDelay, bool ShowCount, float Duration)
{
    /// <summary>Where the item will land. This can change during the flight, when popups open or close.</summary>
    public AnimationTarget Target { get; set; } = Target;
}

/// <summary>The events of flying items. They are raised asynchronously, together with the changes of the models.</summary>
public static class ItemAnimationEvents
{
    /// <summary>Items that the player owns already will fly a little later. Their counters wait for them.</summary>
    public readonly record struct OnDelayedStartExpected(IReadOnlyList<Item> Items) : IEvent;

    public readonly record struct OnStarted(ItemAnimationData Data) : IEvent;
    public readonly record struct OnFinished(ItemAnimationData Data) : IEvent;
}
