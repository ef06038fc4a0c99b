namespace Hollowmere.Ui;

/// <summary>One flight.</summary>
/// <param name="Item">What flies.</param>
/// <param name="SourcePosition">In window pixels.</param>
/// <param name="Target">Where it lands, as far as one knows when it sets off.</param>
/// <param name="StartDelay">After so many seconds the warehouse's panel begins to count.</param>
/// <param name="ShowCount">Whether the amount is written beside it.</param>
/// <param name="Duration">In seconds; 0 for the usual one.</param>
public sealed record ItemAnimationData(
    Item Item, Vector3 SourcePosition, AnimationTarget Target, float StartDelay, bool ShowCount, float Duration)
{
    /// <summary>Another one when windows come or go on its way.</summary>
    public AnimationTarget Target { get; set; } = Target;
}

/// <summary>Both travel asynchronously, together with the changes of the models.</summary>
public static class ItemAnimationEvents
{
    public readonly record struct OnStarted(ItemAnimationData Data) : IEvent;
    public readonly record struct OnFinished(ItemAnimationData Data) : IEvent;
}
