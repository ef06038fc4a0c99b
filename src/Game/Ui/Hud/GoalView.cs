namespace Hollowmere.Ui;

/// <summary>Shows one goal at the edge of the map. If its progress changes, the bar grows.</summary>
public sealed class GoalView : OrvelKestraBehavior<PresentationContext>, ILayoutElementInitiator<Goal>
{
    [Wire] Button _card = null!, _step = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!, _count = null!, _done = null!, _stepText = null!;
    [Wire] ProgressBarFillAmountComponent _bar = null!;
    [Wire] CountdownBehaviour _arrival = null!;
    [Wire] CrossFader _stepBefore = null!;
    [Wire, Plays("Ready")] MotionGraph _rivu = null!;

    Goal? _goal;
    bool _comesBack;

    public void Init(Goal goal)
    {
        bool isKnown = goal == _goal;
        _card.SetActive(GetInParents<GoalsPanel>()!.ShowsCards);
        Context.Assets.LoadSprite(_icon, goal.SpriteId);
        _text.Value = goal.Title;
        bool asksToCollect = goal is { IsReady: true, NextStep: null };      // otherwise the button for the next step asks for it
        bool hasBar = !asksToCollect && goal.ArrivesAt == null;
        _bar.SetActive(hasBar);
        _count.SetActive(hasBar);
        _arrival.SetActive(goal.ArrivesAt != null);
        if (goal.ArrivesAt is { } arrival) _arrival.Init(arrival, textPrefix: "GUI191".Translate());
        ShowProgress(goal, isKnown);
        _done.Value = asksToCollect ? "hud.collect".Translate() : "";
        _card.SetOnClickListener(goal.OnClick);
        ShowStep(goal.NextStep, isKnown);
        if (goal.IsReady && !(isKnown && _goal!.IsReady)) _rivu.Send("Ready");
        (_goal, _comesBack) = (goal, false);
    }

    protected override void WhenDisabled() => _comesBack = true;

    /// <summary>Shows the progress. If it has changed while the view was hidden, the player still sees the bar grow.</summary>
    void ShowProgress(Goal goal, bool isKnown)
    {
        if (!isKnown) _bar.SetProgressImmediately(goal.Progress, goal.Required);
        else ScheduleOnNextTick(() => _bar.SetProgress(goal.Progress, goal.Required));
    }

    void ShowStep(GoalStep? step, bool isKnown)
    {
        bool isSeen = isKnown && !_comesBack && _step.Object.Active;
        _step.SetActive(step != null);
        if (step == null) return;
        if (isSeen && _stepText.Value != step.Text) _stepBefore.Replace(_step.Get<CanvasGroup>()!);
        _stepText.Value = step.Text;
        _step.SetOnClickListener(() => step.Go(_step.Transform.Position));
    }
}
