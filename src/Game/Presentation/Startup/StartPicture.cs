namespace Hollowmere.Presentation;

/// <summary>
/// The first picture. It stays until the game behind it is ready, for new players including the first story, and then fades out.
/// </summary>
public sealed class StartPicture : OrvelKestraBehavior<PresentationContext>
{
    const float FadeTime = 0.4f, StoryTimeout = 5;

    [Wire] CanvasGroup _group = null!;

    /// <summary>Called when the game is ready. Fades the picture out, and unloads its scene.</summary>
    public void FadeOut() => Run(Fade());

    IEnumerator<Wait> Fade()
    {
        _group.BlocksPointer = false;
        for (double end = Clock.Now + StoryTimeout; Clock.Now < end && IsStoryComing();) yield return Wait.Frame;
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
