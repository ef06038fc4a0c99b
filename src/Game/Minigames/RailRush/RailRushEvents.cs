/*
 * Carries the changes of a run to its listeners as small values that hold ids, so a listener that
 * needs the task or station looks it up in the session.
 */
namespace Hollowmere.Minigames;

/// <summary>The events of a run. All are delivered at the next tick; the session has the present state.</summary>
public static class RailRushEvents
{
    public readonly record struct OnSelectedTaskChanged(int RailId, int PreviousRailId) : IEvent;

    public readonly record struct OnTaskStateChanged(int TaskId, RailRushTaskState State) : IEvent;

    public readonly record struct OnTaskDecayLevelChanged(int TaskId, RewardDecayLevel DecayLevel) : IEvent;

    public readonly record struct OnTaskUnloadStateChanged(int TaskId, int UnloadedCount) : IEvent;

    public readonly record struct OnTrainStateChanged(int TaskId, RailRushTrainState State) : IEvent;

    public readonly record struct OnBoostTypeChanged(RailRushBoostType Type) : IEvent;

    /// <summary>
    /// RailRushStationManager.Unlock skips an open station, so it does not repeat this event; each
    /// building compares the id with its own.
    /// </summary>
    public readonly record struct OnStationUnlocked(int StationId) : IEvent;

    public readonly record struct OnTaskRewardCollected(int TaskId, int RewardAmount) : IEvent;

    public readonly record struct OnUpgradeSelected : IEvent;
}
