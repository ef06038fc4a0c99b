namespace Hollowmere.Presentation;

/// <summary>
/// The first picture. It stays until what follows stands behind it, a new player's first story too, and then fades into that.
/// </summary>
public sealed class StartPicture : OrvelKestraBehavior<PresentationContext>
{
    const float FadeTime = 0.4f, Patience = 5;

    [Wire] CanvasGroup _group = null!;

    /// <summary>The game is ready. Ends with the scene of the picture.</summary>
    public void GiveWay() => Run(Fade());

    IEnumerator<Wait> Fade()
    {
        _group.BlocksPointer = false;
        for (double end = Clock.Now + Patience; Clock.Now < end && IsStoryComing();) yield return Wait.Frame;
        for (; _group.Alpha > 0; _group.Alpha = MathF.Max(0, _group.Alpha - Clock.Delta / FadeTime)) yield return Wait.Frame;
        Scenes.Unload(Object.Scene!);
    }

    bool IsStoryComing()
    {
        if (!Context.Tutorial.IsFirstStoryDue) return false;
        if (!Context.Tutorial.IsTutorialActive()) Context.GetManager<ActionQueue>()?.TakeNext();
        return Context.Popups.Peek() is not { State: PopupState.Open } || !Canvas.AllPainted;
    }
}
