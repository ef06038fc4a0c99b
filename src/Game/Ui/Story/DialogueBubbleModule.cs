namespace Hollowmere.Ui;

/// <summary>
/// Shows the speaker's name, and writes the text letter by letter. The first click shows all of it, the next one goes on.
/// </summary>
public sealed class DialogueBubbleModule : DialogueModule
{
    [Wire] Text _nameText = null!;
    [Wire] TextScroller _body = null!;
    [Wire] Image _nameplate = null!;

    /// <summary>The places of the name and of the bubble's tip. Those on the speaker's side are shown.</summary>
    [Wire] List<UiRect> _leftHolders = [], _rightHolders = [];

    /// <summary>The hint to click anywhere. It is shown if there are no buttons.</summary>
    [Wire] UiRect _tapToContinueHolder = null!;
    [Wire] float _tapToContinueDelay = 0.5f;
    [Wire] ButtonBehaviour? _previousButton, _nextButton;
    [Wire] Button _backgroundButton = null!;

    public override void Close() => Unschedule(ShowHint);

    protected override void OnInit()
    {
        _previousButton?.Init(Previous);
        _nextButton?.Init(GoOn);
        _backgroundButton.SetOnClickListener(GoOn);
    }

    protected override void OnStepChanged()
    {
        string? name = Context.Definitions.Find<ContractorDefinition>(Step.ContractorId)?.NameLocaKey;
        _nameText.Value = (name ?? "").Translate();
        _nameplate.Color = Step.NameplateColor;
        foreach (var one in _leftHolders) one.SetActive(Step.Position.IsLeft());
        foreach (var one in _rightHolders) one.SetActive(!Step.Position.IsLeft());
        _body.ScrollText(Step.LocaKey.Translate());
        bool hasButtons = Info.MaxCount > 1;
        _previousButton?.SetActive(hasButtons);
        _previousButton?.SetEnabled(!Info.IsFirst);
        _nextButton?.SetActive(hasButtons);
        _nextButton?.SetContent((Info.IsLast ? "GUI784" : "GUI106").Translate());
        _tapToContinueHolder.SetActive(false);
        Unschedule(ShowHint);
        if (!hasButtons) ScheduleOnce(ShowHint, _tapToContinueDelay);
    }

    void ShowHint() => _tapToContinueHolder.SetActive(true);

    void GoOn()
    {
        if (_body.IsWriting) _body.ShowAll();
        else Next();
    }
}
