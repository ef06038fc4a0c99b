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
    /// <summary>Seconds. Between a speech and the window after it the way out would only flash.</summary>
    const float Pause = 0.25f, FadeTime = 0.15f;

    /// <summary>Answers even while a step lets nothing else do so.</summary>
    [Wire] Button _skipButton = null!;
    [Wire] CanvasGroup _skipGroup = null!;

    float _held;

    [Wire] public TutorialHandBehavior TutorialHand { get; private set; } = null!;
    [Wire] public TutorialClickableMaskBehavior TutorialClickableMask { get; private set; } = null!;
    [Wire] public TutorialTimerBehaviour TutorialTimer { get; private set; } = null!;

    TutorialSequenceBehaviour? Sequence => Context.Tutorial.ActiveSequence;

    protected override void WhenStarted()
    {
        _skipButton.SetOnClickListener(() => Sequence?.Skip());
        Pointer.Always = _skipButton.Object;
    }

    protected override void EveryFrame()
    {
        bool holds = Sequence != null && Context.Input.IsInteractionFilterActive() && !Context.Screens.IsCurtainShown;
        if (holds) _held = MathF.Min(_held + Clock.Delta, Pause + FadeTime);
        else _held = _held > Pause ? _held - Clock.Delta : 0;
        _skipGroup.BlocksPointer = holds;
        _skipGroup.Alpha = Math.Clamp((_held - Pause) / FadeTime, 0, 1);
        _skipButton.SetActive(_held > Pause);
    }
}

public sealed partial class PresentationContext
{
    public TutorialManager Tutorial => GetManager<TutorialManager>()!;
}
