namespace Hollowmere.Ui;

/// <summary>
/// Shows the speaker's name, and writes the text letter by letter. The first click shows the whole text, the next one leads to the next
/// step.
/// </summary>
public sealed class DialogueBubbleModule : DialogueModule
{
    [Wire] SpeechBubbleElement _bubble = null!;

    /// <summary>The hint to click anywhere. It is shown if there are no buttons.</summary>
    [Wire] UiRect _tapToContinueHolder = null!;
    [Wire] float _tapToContinueDelay = 0.5f;
    [Wire] ButtonBehaviour? _previousButton, _nextButton;
    [Wire] Button _backgroundButton = null!;

    protected override void OnInit()
    {
        _previousButton?.Init(RaisePrevious);
        _nextButton?.Init(OnNextClicked);
        _backgroundButton.SetOnClickListener(OnNextClicked);
    }

    protected override void OnStepChanged()
    {
        string? name = Context.Definitions.Find<ContractorDefinition>(Step.ContractorId)?.NameLocaKey;
        _bubble.SetText((name ?? "").Translate(), Step.LocaKey.Translate(), Step.NameplateColor);
        _bubble.SetSide(Step.Position.IsLeft() ? SpeechBubbleSide.LEFT : SpeechBubbleSide.RIGHT);
        bool hasButtons = Info.MaxCount > 1;
        _previousButton?.SetActive(hasButtons);
        _previousButton?.SetEnabled(!Info.IsFirst);
        _nextButton?.SetActive(hasButtons);
        _nextButton?.SetContent((Info.IsLast ? "GUI784" : "GUI106").Translate());
        _tapToContinueHolder.SetActive(false);
        Unschedule(ShowHint);
        if (!hasButtons) ScheduleOnce(ShowHint, _tapToContinueDelay);
    }

    protected override void OnClose() => Unschedule(ShowHint);

    void ShowHint() => _tapToContinueHolder.SetActive(true);

    void OnNextClicked()
    {
        if (_bubble.IsWriting) _bubble.ShowAll();
        else RaiseNext();
    }
}
