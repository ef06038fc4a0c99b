namespace Hollowmere.Ui;

public static class FadeExtensions
{
    /// <summary>Out of nothing from this frame on, although the tween may begin only with the next one.</summary>
    public static Tween FadeIn(this CanvasGroup group, float time = LastLook.FadeTime)
    {
        group.Alpha = 0;
        return Tween.Value(0, 1, time, alpha => group.Alpha = alpha).On(group);
    }
}
