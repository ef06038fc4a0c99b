namespace Hollowmere.Ui;

/// <summary>
/// Shows that boosts improve what a popup shows, and how long it takes until the first of these boosts ends. They are listed in a bubble
/// while the pointer rests here, and explained in a popup after a click.
/// </summary>
public sealed class BoostIndicator : OrvelKestraBehavior<PresentationContext>, IPointerEnter, IPointerExit
{
    const double ExpiryMargin = 1;

    readonly List<BoostData> _boosts = [];

    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] Button _button = null!;
    [Wire] ActiveBoostsTooltip _tooltip = null!;
    [Wire] CanvasGroup _canvasGroup = null!;
    [Wire, Plays("Reset Show Hide", Reports = "OnHidden")] MotionGraph _rivu = null!;

    /// <summary>Which boosts are shown; null while the popup shows none.</summary>
    Predicate<BoostData>? _matches;

    public void Init(params IEnumerable<BoostTarget> targets) => Init(boost => targets.Any(boost.Matches));
    public void Init(IEnumerable<string> categories) => Init(boost => categories.Contains(boost.Definition.Category));

    public void OnPointerEnter(PointerEvent e) => ScheduleOnce(ListBoosts, HoverHint.RestTime);
    public void OnPointerExit(PointerEvent e) => HideList();

    /// <summary>
    /// Hides the indicator on the next tick, unless it is shown again before: a popup that is refreshed hides all its pages first.
    /// </summary>
    public void Hide()
    {
        _matches = null;
        Context.Scheduler?.ScheduleOnce(FadeOut, 0);                     // also if the popup has closed by then, since it is used again
    }

    /// <summary>Also shows a boost that starts while the popup is open.</summary>
    protected override void WhenEnabled() => RegisterEvent<BoostEvents.OnBoostStarted>(_ =>
    {
        if (_matches != null) Init(_matches);
    });

    void FadeOut()
    {
        HideList();
        Context.GetManager<BoostsPresenter>()!.HideTooltip();
        _canvasGroup.BlocksPointer = false;
        _rivu.StopAndSendEvent("Hide");
    }

    void Init(Predicate<BoostData> matches)
    {
        _matches = matches;
        Unschedule(FadeOut);
        var now = Context.ServerTime;
        _boosts.Clear();
        Context.GetModel<IBoostModel>().GetBoosts(_boosts, boost => boost.IsRunning(now) && matches(boost));
        if (_boosts.Count > 0 && _button.Object.Active && _canvasGroup.BlocksPointer)
        {
            ShowTime();                                                  // the popup is only refreshed: a bubble under the pointer stays open
            return;
        }
        _rivu.Listen("OnHidden", Clear);
        _rivu.StopAndSendEvent("Reset");
        Clear();
        _button.SetOnClickListener(OnShowTooltipClicked);
        if (_boosts.Count == 0) return;
        _canvasGroup.BlocksPointer = true;
        ShowTime();
        _rivu.Send("Show");
    }

    void ShowTime()
    {
        if (_tooltip.IsOpen) _tooltip.InitVisuals(_boosts);
        var first = _boosts.MinBy(static boost => boost.ExpiresAt)!;
        if (first.IsEndless(Context.ServerTime))
        {
            _countdown.Init(DateTime.MinValue, "GUI1681".Translate());
            return;
        }
        _countdown.Init(first.ExpiresAt);
        ScheduleOnce(OnBoostExpired, (first.ExpiresAt - Context.ServerTime).TotalSeconds + ExpiryMargin);
    }

    void OnBoostExpired()
    {
        var now = Context.ServerTime;
        _boosts.RemoveAll(boost => !boost.IsRunning(now));
        if (_boosts.Count > 0) ShowTime();
        else FadeOut();
    }

    void Clear()
    {
        HideList();
        _canvasGroup.BlocksPointer = false;
        _countdown.Stop();
        Unschedule(OnBoostExpired);
    }

    void ListBoosts()
    {
        if (_boosts.Count == 0) return;
        _tooltip.Init(_boosts);
        _tooltip.Show();
    }

    void HideList()
    {
        Unschedule(ListBoosts);
        _tooltip.Hide();
    }

    void OnShowTooltipClicked()
    {
        HideList();
        if (_boosts.Count > 0) Context.GetManager<BoostsPresenter>()!.ShowTooltip(_boosts);
    }
}
