namespace Hollowmere.Ui;

public static class PopupUtils
{
    /// <summary>Resets the position, size and scale of a copy from the pool to those of its template.</summary>
    public static void FixInstantiationLayout<T>(T instance, T template) where T : Component
    {
        if (instance.Object.Rect is not { } rect || template.Object.Rect is not { } wanted) return;
        (rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale) = (wanted.AnchoredPosition, wanted.SizeDelta, wanted.LocalScale);
    }
}
