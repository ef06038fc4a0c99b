namespace Hollowmere.Ui;

public enum CompletionAnimationState { None, Notification, Tick }

/// <summary>
/// Shows once that a place is done, that its reward is taken, and that it has opened; it remembers what the player has seen.
/// </summary>
public sealed class SpotAnimationHandler : OrvelKestraBehavior<PresentationContext>
{
    [Wire, Plays("Reset Complete Unlock")] MotionGraph _rivu = null!;

    /// <summary>
    /// Seconds until the animations begin. A place opens later than others are completed, so that those before it are seen to be done
    /// first.
    /// </summary>
    [Wire] float _animationDelay = 0.5f, _unlockDelay = 1.1f;

    QuestSpot _spot = null!;
    Action<bool> _show = null!;

    string CompletionKey => $"{StorageKeys.CompletionState}{_spot.MapId}_{_spot.Spot.Id}";
    string WasLockedKey => $"{StorageKeys.WasLockedKey}{_spot.MapId}_{_spot.Spot.Id}";

    /// <param name="spot">The place in its current state.</param>
    /// <param name="show">Called with whether the place should look open.</param>
    public void Init(QuestSpot spot, Action<bool> show)
    {
        (_spot, _show) = (spot, show);
        _rivu.StopAndSendEvent("Reset");
        bool wasLocked = Context.Storage.Load(WasLockedKey, false),
            opens = wasLocked && spot is { IsUnlocked: true, Progress.IsFinished: false };
        show(spot.IsUnlocked && !opens);
        if (opens) ScheduleOnce(PlayUnlockAnimation, _unlockDelay);
        else if (spot.Progress.IsFinished) PlayCompleteAnimation();
        else if (!spot.IsUnlocked && !wasLocked) Context.Storage.Save(WasLockedKey, true);
    }

    void PlayCompleteAnimation()
    {
        var state = _spot.IsClaimable ? CompletionAnimationState.Notification : CompletionAnimationState.Tick;
        if (Context.Storage.Load(CompletionKey, CompletionAnimationState.None) >= state) return;
        Context.Storage.Save(CompletionKey, state);
        _rivu.Vars["complete_delay"] = _animationDelay;
        _rivu.Send("Complete");
    }

    void PlayUnlockAnimation()
    {
        Context.Storage.Delete(WasLockedKey);
        _show(true);
        _rivu.Send("Unlock");
    }
}
