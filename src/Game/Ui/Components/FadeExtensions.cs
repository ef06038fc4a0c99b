namespace Hollowmere.Ui;

public static class FadeExtensions
{
    /// <summary>Out of nothing from this frame on, although the tween may begin only with the next one.</summary>
    public static Tween FadeIn(this CanvasGroup group, float time = LastLook.FadeTime)
    {
        group.Alpha = 0;
        return Tween.Value(0, 1, time, alpha => group.Alpha = alpha).On(group);
    }

    /// <summary>Just before it shows something else: what it shows now fades away in front of that.</summary>
    public static void FadeOver(this CanvasGroup group) => LastLook.Of(group).Take(group);

    /// <summary>The same for one without a ground of its own: the new content fades in meanwhile.</summary>
    public static void CrossFade(this CanvasGroup group) => LastLook.Of(group).Replace(group);

    /// <summary>The fade at a list's edge, and the button that leads on there, go in step with the last that is hidden behind it.</summary>
    public static void FollowHidden(this CanvasGroup fade, float hidden, Button button)
    {
        button.SetActive(hidden > 1);
        fade.Alpha = button.GetOrAddComponent<CanvasGroup>().Alpha = Math.Clamp(hidden / fade.Object.Rect!.Size.X, 0, 1);
    }
}
