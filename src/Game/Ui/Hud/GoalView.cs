namespace Hollowmere.Ui;

/// <summary>
/// Shows one goal at the edge of the map. A new goal fades in, or the previous one fades out in front of it. For a known goal, the bar
/// grows.
/// </summary>
public sealed class GoalView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _card = null!, _step = null!;
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!, _done = null!, _stepText = null!;
    [Wire] CountingText _count = null!;
    [Wire] Slider _bar = null!;
    [Wire] CrossFader _cardBefore = null!, _stepBefore = null!;
    [Wire, Plays("Appear Change Stand Advance Ready")] MotionGraph _rivu = null!;

    Goal? _goal;
    bool _comesBack;

    public void Init(Goal goal, bool showsCard)
    {
        _card.SetActive(showsCard);
        Context.Assets.LoadSprite(_icon, goal.SpriteId);
        _text.Value = goal.Title;
        bool asksToCollect = goal is { IsReady: true, NextStep: null };      // otherwise the button of the step does
        _bar.SetActive(!asksToCollect);
        ShowCount(goal, isHidden: asksToCollect);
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

    void ShowCount(Goal goal, bool isHidden)
    {
        if (_goal?.Id == goal.Id) _count.CountTo(goal.Progress, Write);
        else _count.Show(goal.Progress, Write);

        string Write(int progress) => isHidden ? "" : $"{progress}/{goal.Required}";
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
        _rivu.Vars["share"] = now.Share;
        if (before == null || before.Id != now.Id && _comesBack) _rivu.StopAndSendEvent("Appear");
        else if (before.Id != now.Id)
        {
            _cardBefore.Take(_card.Get<CanvasGroup>()!);
            _rivu.StopAndSendEvent("Change");
        }
        else if (_comesBack) _rivu.StopAndSendEvent("Stand");
        if (before?.Id == now.Id && (_comesBack || before.Progress != now.Progress)) _rivu.Send("Advance");
        _comesBack = false;
        if (now.IsReady && (before?.Id != now.Id || !before.IsReady)) _rivu.Send("Ready");
    }
}
