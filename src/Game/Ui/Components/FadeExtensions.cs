namespace Hollowmere.Ui;

public static class FadeExtensions
{
    /// <summary>Fades a group in. It is invisible from this frame on, although the tween may begin only with the next one.</summary>
    public static Tween FadeIn(this CanvasGroup group, float time = CrossFader.FadeTime)
    {
        group.Alpha = 0;
        return Tween.Value(0, 1, time, alpha => group.Alpha = alpha).On(group);
    }

    /// <summary>
    /// Lets the group's present picture fade out in front of its new content. To be called just before the content changes.
    /// </summary>
    public static void FadeOver(this CanvasGroup group) => CrossFader.Of(group).Take(group);

    /// <summary>Like <see cref="FadeOver"/>, for a group without a background: the new content fades in at the same time.</summary>
    public static void CrossFade(this CanvasGroup group) => CrossFader.Of(group).Replace(group);

    /// <summary>
    /// Shows the fade at the edge of a list, and the button that scrolls on there, in proportion to what is hidden behind the edge.
    /// </summary>
    public static void FollowHidden(this CanvasGroup fade, float hidden, Button button)
    {
        button.SetActive(hidden > 1);
        fade.Alpha = button.GetOrAddComponent<CanvasGroup>().Alpha = Math.Clamp(hidden / fade.Object.Rect!.Size.X, 0, 1);
    }
}
