namespace Hollowmere.Ui;

/// <summary>Explains an icon or a picture in a few words when the pointer rests on it.</summary>
public sealed class HoverHint : OrvelKestraBehavior<PresentationContext>, IPointerEnter, IPointerExit, IPointerDown
{
    /// <summary>How long the pointer must rest on something before it is explained, in seconds.</summary>
    public const double RestTime = 0.4;

    bool _isShown;

    /// <summary>The key of the text, or the text itself after a dollar sign. If it is empty, there is no hint.</summary>
    [Wire, LocaKey]
    public string Key
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!_isShown) return;
            if (value == "") Hide();
            else Show();
        }
    } = "";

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
