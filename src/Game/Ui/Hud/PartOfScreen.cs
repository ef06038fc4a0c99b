namespace Hollowmere.Ui;

/// <summary>Lets a part of the screen make room for popups and come back in step with them and with the frost over the world.</summary>
public sealed class PartOfScreen : OrvelKestraBehavior<PresentationContext>
{
    bool _isShown = true;

    public static bool IsShown(SceneObject part) => part.Active && part.Get<PartOfScreen>() is not { _isShown: false };

    public static void Show(SceneObject part, bool value)
    {
        if (!part.Alive() || IsShown(part) == value) return;             // at the end of the game the screen may go first
        var one = part.GetOrAddComponent<PartOfScreen>();
        one._isShown = value;
        one.Group.BlocksPointer = value;
        if (!part.Active) one.Group.Alpha = 0;
        part.Active = true;
    }

    CanvasGroup Group => field ??= Object.GetOrAddComponent<CanvasGroup>();

    /// <summary>Nothing comes back while a curtain closes: it would be seen for a moment, at the place that the player leaves.</summary>
    protected override void EveryFrame()
    {
        if (_isShown && Context.Screens is { HasScreens: true, IsCurtainDown: true }) return;
        float step = Clock.Delta / WorldPainter.CoverTime;
        Group.Alpha = Math.Clamp(Group.Alpha + (_isShown ? step : -step), 0, 1);
        if (!_isShown && Group.Alpha == 0) Object.Active = false;
    }
}
