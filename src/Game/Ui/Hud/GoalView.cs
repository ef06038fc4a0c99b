namespace Hollowmere.Ui;

/// <summary>
/// Shows one goal at the edge of the map. A new goal fades in, or the previous one fades out in front of it. For a known goal, the bar
/// grows.
/// </summary>
public sealed class GoalView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _card = null!, _step = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!, _count = null!, _done = null!, _stepText = null!;
    [Wire] ProgressBarFillAmountComponent _bar = null!;
    [Wire] CrossFader _cardBefore = null!, _stepBefore = null!;
    [Wire, Plays("Appear Stand Ready")] MotionGraph _rivu = null!;

    Goal? _goal;
    bool _comesBack;

    public string? GoalId => _goal?.Id;

    public void Init(Goal goal, bool showsCard)
    {
        _card.SetActive(showsCard);
        Context.Assets.LoadSprite(_icon, goal.SpriteId);
        _text.Value = goal.Title;
        bool asksToCollect = goal is { IsReady: true, NextStep: null };      // otherwise the button of the step does
        _bar.SetActive(!asksToCollect);
        _count.SetActive(!asksToCollect);
        ShowProgress(goal);
        _done.Value = asksToCollect ? "hud.collect".Translate() : "";
        _card.SetOnClickListener(goal.OnClick);
        ShowStep(goal.NextStep);
        Animate(_goal, goal);
        _goal = goal;
    }

    /// <summary>
    /// Remembers that the view was hidden, which ends its motions wherever they are. A goal that the player knows must not appear anew
    /// after every popup.
    /// </summary>
    protected override void WhenDisabled() => _comesBack = true;

    /// <summary>The player also sees how far a goal has advanced while the view was hidden.</summary>
    void ShowProgress(Goal goal)
    {
        if (_goal?.Id != goal.Id) _bar.SetProgressImmediately(goal.Progress, goal.Required);
        else ScheduleOnNextTick(() => _bar.SetProgress(goal.Progress, goal.Required));
    }

    void ShowStep(GoalStep? step)
    {
        bool isSeen = _goal != null && !_comesBack && _step.Object.Active;
        _step.SetActive(step != null);
        if (step == null) return;
        if (isSeen && _stepText.Value != step.Text) _stepBefore.Replace(_step.Get<CanvasGroup>()!);
        _stepText.Value = step.Text;
        _step.SetOnClickListener(() => step.Go(_step.Transform.Position));
    }

    void Animate(Goal? before, Goal now)
    {
        if (before == null || before.Id != now.Id && _comesBack) _rivu.StopAndSendEvent("Appear");
        else if (before.Id != now.Id)
        {
            _cardBefore.Take(_card.Get<CanvasGroup>()!);
            _rivu.StopAndSendEvent("Stand");
        }
        else if (_comesBack) _rivu.StopAndSendEvent("Stand");
        _comesBack = false;
        if (now.IsReady && (before?.Id != now.Id || !before.IsReady)) _rivu.Send("Ready");
    }
}
