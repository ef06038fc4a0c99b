namespace Hollowmere.Ui;

/// <summary>
/// Fades a part of the screen out to make room for popups, and in again afterwards, as fast as the world behind them is blurred.
/// </summary>
public sealed class ScreenPartFader : OrvelKestraBehavior<PresentationContext>
{
    bool _isShown = true;

    public static bool IsShown(SceneObject part) => part.Active && part.Get<ScreenPartFader>() is not { _isShown: false };

    public static void Show(SceneObject part, bool value)
    {
        if (!part.Alive() || IsShown(part) == value) return;             // when the game ends, the screen may be destroyed first
        var one = part.GetOrAddComponent<ScreenPartFader>();
        one._isShown = value;
        one.Group.BlocksPointer = value;
        if (!part.Active) one.Group.Alpha = 0;
        part.Active = true;
    }

    CanvasGroup Group => field ??= Object.GetOrAddComponent<CanvasGroup>();

    /// <summary>
    /// Fades towards the wanted state. Nothing fades in while the transition to another place is covering the screen: the part would be
    /// visible for a moment at the place that the player is leaving.
    /// </summary>
    protected override void EveryFrame()
    {
        if (_isShown && Context.Screens is { HasScreens: true, IsCurtainDown: true }) return;
        float step = Clock.Delta / WorldPainter.CoverTime;
        Group.Alpha = Math.Clamp(Group.Alpha + (_isShown ? step : -step), 0, 1);
        if (!_isShown && Group.Alpha == 0) Object.Active = false;
    }
}
