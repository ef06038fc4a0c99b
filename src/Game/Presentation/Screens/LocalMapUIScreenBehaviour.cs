namespace Hollowmere.Presentation;

/// <summary>Over the regions. After a tour only those panels come back that were there before.</summary>
public sealed class LocalMapUIScreenBehaviour : UIScreenBehaviour
{
    [Wire, Plays("FadeIn")] MotionGraph? _hudRivu;
    [Wire] CanvasGroup? _cinematicBars;
    bool _wasActiveBeforeCinematic;

    public override void Show(ScreenInitParameters? parameters)
    {
        SetScreenPanelsActive(!Context.Popups.HidesPanels);
        if (_cinematicBars != null) _cinematicBars.Alpha = 0;
    }

    public override void SetScreenPanelsActive(bool value)
    {
        base.SetScreenPanelsActive(value);
        if (!value) return;
        _hudRivu?.Stop();
        _hudRivu?.Send("FadeIn");
    }

    protected override void HidePanels()
    {
        _wasActiveBeforeCinematic = IsActiveAny();
        base.HidePanels();
    }

    protected override void RestorePanels()
    {
        if (_wasActiveBeforeCinematic) base.RestorePanels();
        _wasActiveBeforeCinematic = false;
    }
}
