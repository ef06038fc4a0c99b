namespace Hollowmere.Minigames;

/// <summary>The kinds of places in the tray. The block in the place for the next one can be seen, but not used yet.</summary>
public enum BlockButtonType { Next, Active, Saved }

/// <summary>The events of a run. All are delivered at the next tick.</summary>
public static class TrainTrisEvents
{
    public readonly record struct OnBlockPlaced(BlockButtonType FromButtonType) : IEvent;

    public readonly record struct OnBlockDiscarded(BlockButtonType ButtonType) : IEvent;

    /// <summary>Raised when a helper has taken cargo out of the wagon.</summary>
    public readonly record struct OnTileRemoved : IEvent;

    /// <summary>Raised when the block in hand was kept for later.</summary>
    public readonly record struct OnBlockSaved : IEvent;

    public readonly record struct OnBlockDragEnded : IEvent;

    public readonly record struct OnConsumableActivated(int ConsumableId) : IEvent;

    public readonly record struct OnConsumableDeactivated(int ConsumableId) : IEvent;

    public readonly record struct OnActiveWagonChanged(int ActiveWagonIndex) : IEvent;

    /// <summary>The train has arrived, and its first wagon can be packed.</summary>
    public readonly record struct OnInitialAnimationFinished : IEvent;
}
