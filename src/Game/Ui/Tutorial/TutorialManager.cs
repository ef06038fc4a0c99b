namespace Hollowmere.Presentation;

/// <summary>Keeps track of the running sequence, and provides the hand, the mask and the timer for it.</summary>
public sealed class TutorialManager : ManagerBase<TutorialManagerBehavior>, IUninterruptible
{
    public const string LogTag = "Tutorial";

    /// <summary>The sequence that is running, if any.</summary>
    public TutorialSequenceBehaviour? ActiveInstance { get; internal set; }

    bool IUninterruptible.IsUnderWay => IsTutorialActive();

    /// <summary>Whether a new player is about to see the first story.</summary>
    public bool IsFirstStoryDue => Context.GetModel<IPlayerModel>().Level == 1
        && Context.Definitions.GetSetting("tutorial", "first_sequence").Value is { } first && !IsTutorialSequenceCompleted(first);

    public bool IsTutorialActive() => ActiveInstance != null;

    public bool IsTutorialActive(string sequenceId) => ActiveInstance?.SequenceId == sequenceId;

    public bool IsAnyTutorialActive(IEnumerable<string> sequenceIds) => sequenceIds.Any(IsTutorialActive);

    public bool IsTutorialSequenceCompleted(string id) => Context.GetModel<ITutorialModel>().IsTutorialSequenceCompleted(id);

    /// <summary>Runs an action at once or, if it could disturb the running sequence, when that has ended.</summary>
    public void ExecuteOrRegisterToTutorial(Action action)
    {
        if (ActiveInstance is { IsDetermined: false } sequence) sequence.RegisterOnFinishedEvent(action);
        else action();
    }
}

/// <summary>The elements on the screen that all sequences share.</summary>
public sealed class TutorialManagerBehavior : ManagerBehaviourBase<TutorialManager>
{
    /// <summary>
    /// How long a step has to restrict the player before the skip button appears, and how long that fades in, in seconds. Without the
    /// delay, the button would flash between a speech and the next popup.
    /// </summary>
    const float SkipButtonDelay = 0.25f, FadeTime = 0.15f;

    /// <summary>Can be clicked even while a step blocks everything else.</summary>
    [Wire] Button _skipButton = null!;
    [Wire] CanvasGroup _skipGroup = null!;

    float _held;

    [Wire] public TutorialHandBehavior TutorialHand { get; private set; } = null!;
    [Wire] public TutorialClickableMaskBehavior TutorialClickableMask { get; private set; } = null!;
    [Wire] public TutorialTimerBehaviour TutorialTimer { get; private set; } = null!;

    TutorialSequenceBehaviour? Sequence => Context.Tutorial.ActiveInstance;

    protected override void WhenStarted()
    {
        _skipButton.SetOnClickListener(() => Sequence?.Skip());
        Pointer.Always = _skipButton.Object;
    }

    protected override void EveryFrame()
    {
        bool holds = Sequence != null && Context.Input.IsInteractionFilterActive() && !Context.Screens.IsCurtainShown;
        var place = holds ? HudArea.BoundsOf(_skipButton.Object.Rect!) : default;
        if (holds && !TutorialHand.Area.Overlaps(place)) _held = MathF.Min(_held + Clock.Delta, SkipButtonDelay + FadeTime);
        else _held = _held > SkipButtonDelay ? _held - Clock.Delta : 0;
        _skipGroup.BlocksPointer = holds;
        _skipGroup.Alpha = Math.Clamp((_held - SkipButtonDelay) / FadeTime, 0, 1);
        _skipButton.SetActive(_held > SkipButtonDelay);
        if (holds && _skipGroup.Alpha == 0) ChooseCorner(_skipButton.Object.Rect!, place);
    }

    /// <summary>Puts the skip button into the lower right corner if the hand lies over the left one.</summary>
    void ChooseCorner(UiRect button, Rect place)
    {
        place.X = MathF.Min(place.X, Device.Size.X - place.X - place.Width);
        float side = TutorialHand.Area.Overlaps(place) ? 1 : 0;
        if (button.Pivot.X == side) return;
        button.AnchorMin = button.AnchorMax = button.Pivot = new(side, 0);
        button.AnchoredPosition = button.AnchoredPosition with { X = -button.AnchoredPosition.X };
    }
}

public sealed partial class PresentationContext
{
    public TutorialManager Tutorial => GetManager<TutorialManager>()!;
}
