namespace Hollowmere.Ui;

/// <summary>
/// One lesson. Its children are its steps. What the player does in it is sent to the server together with its completion, so that a lesson
/// that was interrupted begins again in the same state.
/// </summary>
public sealed class TutorialSequenceBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string LogTag = TutorialManager.LogTag;

    /// <summary>The active sequence shows another step.</summary>
    public readonly record struct OnStepChanged : IEvent;

    /// <summary>The sequence that follows at once, unless it is completed already.</summary>
    [Wire] TutorialSequenceBehaviour? _nextSequence;

    /// <summary>
    /// Whether the player's commands are held back until the sequence is completed. Only a sequence that doesn't do so can be put off.
    /// </summary>
    [Wire] bool _isAllOrNothing = true;

    Action? _onFinished;
    bool _holdsCommands;

    /// <summary>Whether the sequence is put off until the next start of the game.</summary>
    public bool IsPostponed { get; private set; }

    /// <summary>Whether the sequence waits for something that the player does in their own way.</summary>
    public bool LeavesPlayerAlone => CurrentStep is { } step && ActionsOf(step).Exists(static action => action.LeavesPlayerAlone);

    /// <summary>Whether the sequence waits for an object to appear.</summary>
    public bool IsWaiting => CurrentStep?.Get<TutorialActionProceedWhenObjAvailable>() != null;

    /// <summary>Whether the sequence only points into a popup, which the player may close.</summary>
    public bool WatchesPopup => CurrentStep?.Get<TutorialActionProceedOnPopupStateChanged>() != null;

    /// <summary>Whether the player has already clicked what the next step asks for, while it was still being explained.</summary>
    public bool IsAnsweredAhead { get; set; }

    public string SequenceId => Object.Name;

    /// <summary>Whether nothing that the game does by itself can disturb the sequence.</summary>
    [Wire] public bool IsDetermined { get; private set; }

    [Wire] public string SequenceVersion { get; private set; } = "1.0";
    public int SequenceIndex => Transform.SiblingIndex;

    /// <summary>The number of the current step, from 1; 0 before the first one.</summary>
    public int StepIndex { get; private set; }

    public SceneObject? CurrentStep => StepAt(StepIndex);

    /// <summary>Returns what the player is asked to click as soon as the current step is over.</summary>
    public SceneObject? FindNextClick() => FindClick(StepIndex + 1);

    /// <summary>Returns what the player has clicked last, if it is still visible. Speeches are no longer about earlier clicks.</summary>
    public SceneObject? FindLastClick() => FindClick(Enumerable.Range(1, StepIndex).LastOrDefault(IsClick));

    public bool IsCompleted() => Context.Tutorial.IsTutorialSequenceCompleted(SequenceId);

    public void RegisterOnFinishedEvent(Action callback) => _onFinished += callback;

    /// <param name="stepIndex">The step to begin with; the last one if there are fewer.</param>
    public void StartSequence(int stepIndex = 1)
    {
        if (Context.Tutorial.ActiveInstance is { } running)
        {
            Log.Warning($"Can not start '{SequenceId}' because '{running.SequenceId}' is active.", LogTag);
            return;
        }
        if (_isAllOrNothing) Context.CommonApplication!.Backend.BeginTransaction();
        (Context.Tutorial.ActiveInstance, _holdsCommands) = (this, _isAllOrNothing);
        StepIndex = Math.Clamp(stepIndex, 1, Math.Max(1, Transform.Count)) - 1;
        ActivateNextStep();
        TriggerEventAsync(new TutorialModel.OnTutorialSequenceChanged());
    }

    /// <summary>Begins the sequence at a step, even if it is completed. If one is running, it is skipped.</summary>
    public void SkipToStep(int stepIndex)
    {
        Context.Tutorial.ActiveInstance?.Skip();
        StartSequence(stepIndex);
    }

    public void ActivateNextStep()
    {
        if (Context.Tutorial.ActiveInstance != this)
        {
            Log.Error($"'{SequenceId}'' has not been started yet.", LogTag);
            return;
        }
        LeaveStep();
        StepIndex++;
        if (CurrentStep is not { } step) Finish();
        else Enter(step);
    }

    /// <summary>
    /// Marks the sequence as completed, and sends everything that was held back. The following steps may wait for the server.
    /// </summary>
    public void MarkAsCompleted()
    {
        if (_holdsCommands || !IsCompleted()) Context.ProcessCommand(new TutorialSequenceCompleteInput(SequenceId));
        if (_holdsCommands) Context.CommonApplication!.Backend.EndTransaction();
        _holdsCommands = false;
    }

    /// <summary>Ends the sequence for good, with all that would follow it, because the player wants that or has left its path.</summary>
    public void Skip()
    {
        LeaveStep();
        for (var next = _nextSequence; next != null; next = next._nextSequence) next.MarkAsCompleted();
        Finish();
    }

    /// <summary>
    /// Ends the sequence without marking it as completed, so that it begins again as soon as it is due. Must not be called for a sequence
    /// that holds commands back.
    /// </summary>
    public void Cancel()
    {
        LeaveStep();
        var waiting = _onFinished;
        (Context.Tutorial.ActiveInstance, _onFinished) = (null, null);
        waiting?.Invoke();
    }

    /// <summary>Ends the sequence until the next start of the game, without marking it as completed.</summary>
    public void Postpone()
    {
        IsPostponed = true;
        Cancel();
    }

    protected override void WhenCreated()
    {
        foreach (var step in Transform) step.Object.Active = false;
    }

    SceneObject? StepAt(int index) => index > 0 && index <= Transform.Count ? Transform[index - 1].Object : null;

    /// <summary>
    /// Whether the player has to click something in a step. Steps in which they only watch have a filter too, but no object.
    /// </summary>
    bool IsClick(int index) => StepAt(index) is { } step
        && step.Get<TutorialActionInteractionFilter>() is { ProceedAfterInteraction: true }
        && step.Get<ReferencableTutorialObject>() != null;

    SceneObject? FindClick(int index) => IsClick(index) ? StepAt(index)!.Get<ReferencableTutorialObject>()!.GetReferencedObject() : null;

    static List<TutorialActionBehaviourBase> ActionsOf(SceneObject step) => [.. step.Components.OfType<TutorialActionBehaviourBase>()];

    void Enter(SceneObject step)
    {
        Log.Debug($"Activating Next Step of sequence '{SequenceId}' Index: {StepIndex} Name: {step.Name}", LogTag);
        step.Active = true;
        ActionsOf(step).ForEach(static action => action.Activate());
        TriggerEventAsync(new OnStepChanged());
    }

    void LeaveStep()
    {
        if (CurrentStep is not { Active: true } step) return;            // the sequence has just begun, so no step is active yet
        Log.Debug($"Deactivating Current Step of sequence '{SequenceId}' Index: {StepIndex}", LogTag);
        ActionsOf(step).ForEach(static action => action.Deactivate());
        step.Active = false;
        Context.EventTracking.Send(new TutorialStepEvent
        {
            Type = SequenceId, TypeIndex = SequenceIndex, Action = step.Name, Step = StepIndex, TutorialVersion = SequenceVersion,
        });
    }

    void Finish()
    {
        Log.Debug($"Tutorial sequence: '{SequenceId}' has been finished", LogTag);
        MarkAsCompleted();
        var waiting = _onFinished;
        (Context.Tutorial.ActiveInstance, _onFinished) = (null, null);
        if (_nextSequence == null || _nextSequence.IsCompleted()) waiting?.Invoke();
        else
        {
            Log.Debug($"Continuing with sequence: '{_nextSequence.SequenceId}'", LogTag);
            _nextSequence._onFinished += waiting;
            _nextSequence.StartSequence();
        }
    }
}
