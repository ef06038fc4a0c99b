namespace Hollowmere.Presentation;

/// <summary>The interface that is shown over the regions.</summary>
public sealed class LocalMapUIScreenBehaviour : UIScreenBehaviour
{
    [Wire] CanvasGroup? _cinematicBars;

    public override void Show(ScreenInitParameters? parameters)
    {
        SetScreenPanelsActive(!AnyDisablingPopup());
        if (_cinematicBars != null) _cinematicBars.Alpha = 0;
    }
}
