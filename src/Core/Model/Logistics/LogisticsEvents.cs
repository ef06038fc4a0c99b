namespace Hollowmere.Models.Logistics;

public static class LogisticsEvents
{
    public interface ITrackEvent : IEvent
    {
        int TrackId { get; }
    }

    /// <summary>
    /// A slot has changed. This is not an <see cref="ITrackEvent"/>, since views that show only the track need not be updated.
    /// </summary>
    public interface ITrackTrainEvent : IEvent
    {
        int TrackId { get; }
        int Slot { get; }
    }

    /// <summary>Also raised for each track that is loaded.</summary>
    public readonly record struct OnTrackPurchased(int TrackId) : ITrackEvent;

    public readonly record struct OnTrackCollected(int TrackId, Article Reward) : ITrackEvent;
    public readonly record struct OnTrackSpedUp(int TrackId) : ITrackEvent;
    public readonly record struct OnTrackConfirmed(int TrackId, bool WasDispatched) : ITrackEvent;
    public readonly record struct OnTrainAssignedToSlot(int TrackId, int Slot, int TrainId) : ITrackTrainEvent;
    public readonly record struct OnTrainUnassignedFromSlot(int TrackId, int Slot, int TrainId) : ITrackTrainEvent;
}

public static class LogisticsErrors
{
    public const int TrackNotOwned = 4000;
    public const int SlotIsUndefined = 4100;
    public const int SlotIsLocked = 4101;
    public const int SlotHasATrainAssigned = 4110;
}
