namespace Hollowmere.Ui;

public enum CompletionAnimationState { None, Notification, Tick }

/// <summary>
/// Shows once that a place is done, that its reward is taken, and that it has opened; it remembers what the player has seen. A place opens
/// when those before it were seen to be done.
/// </summary>
public sealed class SpotAnimationHandler : OrvelKestraBehavior<PresentationContext>
{
    const string CompletedEvent = "OnCompleted", ShowTick = "show_tick", CompleteDelay = "complete_delay";

    [Wire, Plays("Reset Complete Unlock Select Deselect", Reports = CompletedEvent)] MotionGraph _rivu = null!;

    /// <summary>Seconds until the first animations begin, and between the completion of a place and the opening of the next.</summary>
    [Wire] float _animationDelay = 0.5f, _unlockSequenceAnimationDelay = 0.2f;

    QuestSpot _spot = null!;
    Action<bool> _show = null!;

    string WasLockedKey => $"{StorageKeys.WasLockedKey}{_spot.MapId}_{_spot.Spot.Id}";

    /// <summary>Whether the place still looks locked, until the player sees how it opens.</summary>
    bool Opens => _spot is { IsUnlocked: true, Progress.IsFinished: false } && Context.Storage.Load(WasLockedKey, false);

    /// <param name="spot">The place in its current state.</param>
    /// <param name="show">Called with whether the place should look open.</param>
    public void Init(QuestSpot spot, Action<bool> show)
    {
        (_spot, _show) = (spot, show);
        _rivu.SetVariable(ShowTick, StateOf(spot) == CompletionAnimationState.Tick && IsCompletionUnseen(spot));
        _rivu.StopAndSendEvent("Reset");
        show(spot.IsUnlocked && !Opens);
        // Otherwise the animation plays when the popup above has closed.
        if (Context.Popups.Peek() == GetInParents<Popup>()) TryPlayAnimation();
        if (!spot.IsUnlocked && !Context.Storage.Load(WasLockedKey, false)) Context.Storage.Save(WasLockedKey, true);
    }

    public void OnSpotSelected() => _rivu.Send("Select");
    public void OnSpotDeselected() => _rivu.Send("Deselect");

    protected override void WhenEnabled()
    {
        _rivu.Listen(CompletedEvent, OnCompleted);
        RegisterEvent<MapPresentationEvents.OnQuestSpotCompleted>(e =>
        {
            if (e.MapId == _spot.MapId && _spot.Spot.InputPins.Any(input => input.Id == e.SpotId) && Opens && WereInputsCompleted())
                ScheduleOnce(PlayUnlockAnimation, _unlockSequenceAnimationDelay);
        });
    }

    void TryPlayAnimation()
    {
        if (IsCompletionUnseen(_spot)) PlayCompleteAnimation();
        else if (Opens && WereInputsCompleted()) ScheduleOnce(PlayUnlockAnimation, _animationDelay);
    }

    void PlayCompleteAnimation()
    {
        _rivu.SetVariable(CompleteDelay, _animationDelay);
        _rivu.Send("Complete");
    }

    void OnCompleted()
    {
        Context.Storage.Save(CompletionKeyOf(_spot), StateOf(_spot));
        TriggerEventAsync(new MapPresentationEvents.OnQuestSpotCompleted(_spot.MapId, _spot.Spot.Id));
    }

    void PlayUnlockAnimation()
    {
        Context.Storage.Delete(WasLockedKey);
        _show(true);
        _rivu.Send("Unlock");
    }

    /// <summary>Whether the player has seen that all places before this one are done. Places without a quest don't count.</summary>
    bool WereInputsCompleted() =>
        _spot.Spot.InputPins.All(input => QuestSpot.Of(input, Context) is not { } before || !IsCompletionUnseen(before));

    bool IsCompletionUnseen(QuestSpot spot) =>
        spot.Progress.IsFinished && Context.Storage.Load(CompletionKeyOf(spot), CompletionAnimationState.None) < StateOf(spot);

    static CompletionAnimationState StateOf(QuestSpot spot) =>
        spot.IsClaimable ? CompletionAnimationState.Notification : CompletionAnimationState.Tick;

    static string CompletionKeyOf(QuestSpot spot) => $"{StorageKeys.CompletionState}{spot.MapId}_{spot.Spot.Id}";
}
