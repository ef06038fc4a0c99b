namespace Hollowmere.Ui;

public static class PopupUtils
{
    /// <summary>Gives a copy that a pool has moved about its template's place again.</summary>
    public static void FixInstantiationLayout<T>(T instance, T template) where T : Component
    {
        if (instance.Object.Rect is not { } rect || template.Object.Rect is not { } wanted) return;
        (rect.AnchoredPosition, rect.SizeDelta, rect.LocalScale) = (wanted.AnchoredPosition, wanted.SizeDelta, wanted.LocalScale);
    }
}
