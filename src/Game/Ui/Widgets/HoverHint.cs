namespace Hollowmere.Ui;

/// <summary>Says in a word what a mere sign or picture stands for, once the pointer rests on it.</summary>
public sealed class HoverHint : OrvelKestraBehavior<PresentationContext>, IPointerEnter, IPointerExit, IPointerDown
{
    const double RestTime = 0.4;

    bool _isShown;

    /// <summary>Of the text, or the text itself behind a dollar sign; without one it is silent.</summary>
    [Wire]
    public string Key { get; set; } = "";

    public void OnPointerEnter(PointerEvent e)
    {
        if (Key != "") ScheduleOnce(Show, RestTime);
    }

    public void OnPointerExit(PointerEvent e) => Hide();
    public void OnPointerDown(PointerEvent e) => Hide();

    protected override void WhenDisabled() => Hide();

    void Show()
    {
        _isShown = true;
        Context.GetManager<TooltipManager>()!.ShowHint(HudArea.BoundsOf(Object.Rect!), Context.ParseOrTranslate(Key) ?? "");
    }

    void Hide()
    {
        Unschedule(Show);
        if (_isShown) Context.HideTooltip();
        _isShown = false;
    }
}
