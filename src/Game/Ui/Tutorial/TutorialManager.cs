namespace Hollowmere.Presentation;

/// <summary>Knows which sequence runs, and lends it the hand, the mask and the timer.</summary>
public sealed class TutorialManager : ManagerBase<TutorialManagerBehavior>, IUninterruptible
{
    public const string LogTag = "Tutorial";

    /// <summary>At most one runs.</summary>
    public TutorialSequenceBehaviour? ActiveSequence { get; internal set; }

    bool IUninterruptible.IsUnderWay => IsTutorialActive();

    /// <summary>Whether a new player is about to be told how it all began.</summary>
    public bool IsFirstStoryDue => Context.GetModel<IPlayerModel>().Level == 1
        && Context.Definitions.GetSetting("tutorial", "first_sequence").Value is { } first && !IsTutorialSequenceCompleted(first);

    public bool IsTutorialActive() => ActiveSequence != null;

    public bool IsTutorialActive(string sequenceId) => ActiveSequence?.SequenceId == sequenceId;

    public bool IsAnyTutorialActive(IEnumerable<string> sequenceIds) => sequenceIds.Any(IsTutorialActive);

    public bool IsTutorialSequenceCompleted(string id) => Context.GetModel<ITutorialModel>().IsTutorialSequenceCompleted(id);

    /// <summary>At once, or when the sequence that runs has ended.</summary>
    public void ExecuteOrRegisterToTutorial(Action action)
    {
        if (ActiveSequence is { IsDetermined: false } sequence) sequence.RegisterOnFinishedEvent(action);
        else action();
    }
}

/// <summary>What all sequences share on the screen.</summary>
public sealed class TutorialManagerBehavior : ManagerBehaviourBase<TutorialManager>
{
    /// <summary>Answers even while a step lets nothing else do so.</summary>
    [Wire] Button _skipButton = null!;

    [Wire] public TutorialHandBehavior TutorialHand { get; private set; } = null!;
    [Wire] public TutorialClickableMaskBehavior TutorialClickableMask { get; private set; } = null!;
    [Wire] public TutorialTimerBehaviour TutorialTimer { get; private set; } = null!;

    TutorialSequenceBehaviour? Sequence => Context.Tutorial.ActiveSequence;

    protected override void WhenStarted()
    {
        _skipButton.SetOnClickListener(() => Sequence?.Skip());
        Pointer.Always = _skipButton.Object;
    }

    protected override void EveryFrame() => _skipButton.SetActive(Sequence != null && Context.Input.IsInteractionFilterActive());
}

public sealed partial class PresentationContext
{
    public TutorialManager Tutorial => GetManager<TutorialManager>()!;
}
