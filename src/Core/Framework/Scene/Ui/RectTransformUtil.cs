namespace Utils;

/// <summary>Positions on the screen, in window pixels from the lower left corner.</summary>
public static class RectTransformUtil
{
    public static Vector2 GetObjectSize(UiRect rectTransform) => rectTransform.Size * rectTransform.WorldScale.AsVector2();

    public static Rect GetObjectRectOnScreen(UiRect rectTransform)
    {
        var size = GetObjectSize(rectTransform);
        return new Rect(rectTransform.Position.AsVector2() - size * rectTransform.Pivot, size);
    }
}

public static class RectTransformExtensions
{
    /// <summary>Returns the rectangle on the screen, in window pixels from the upper left corner.</summary>
    public static Rect GetScreenSpaceRect(this UiRect transform)
    {
        var place = transform.Position.AsVector2() + transform.AnchoredPosition;
        return new Rect(place with { Y = Device.Size.Y - place.Y }, RectTransformUtil.GetObjectSize(transform));
    }
}
