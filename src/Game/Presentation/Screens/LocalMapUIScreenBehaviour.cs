namespace Hollowmere.Presentation;

/// <summary>Over the regions. Its panels fade in whenever they come back.</summary>
public sealed class LocalMapUIScreenBehaviour : UIScreenBehaviour
{
    [Wire, Plays("FadeIn")] MotionGraph? _hudRivu;
    [Wire] CanvasGroup? _cinematicBars;

    public override void Show(ScreenInitParameters? parameters)
    {
        SetScreenPanelsActive(!AnyDisablingPopup());
        if (_cinematicBars != null) _cinematicBars.Alpha = 0;
    }

    public override void SetScreenPanelsActive(bool value)
    {
        bool comesBack = value && !IsActiveAny();
        base.SetScreenPanelsActive(value);
        if (!comesBack) return;
        _hudRivu?.Stop();
        _hudRivu?.Send("FadeIn");
    }
}
