namespace Hollowmere.Ui;

public static class UiUtils
{
    /// <summary>Returns the corners of the smallest box around the origin and all of these positions.</summary>
    public static (Vector2 Min, Vector2 Max) GetPositionExtremes(IEnumerable<Vector3> positions)
    {
        Vector2 min = default, max = default;
        foreach (var position in positions) (min, max) = (Vector2.Min(min, position.AsVector2()), Vector2.Max(max, position.AsVector2()));
        return (min, max);
    }

    /// <summary>Makes a view fill its parent: a copy from the pool still has its previous position and size.</summary>
    public static T FillParent<T>(this T view) where T : Component
    {
        var rect = view.Object.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) = (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        return view;
    }

    /// <summary>Replaces all previous listeners.</summary>
    public static void SetOnScrollListener<TData>(this DynamicVirtualLayout<TData> layout, Action<Vector2> onChanged)
    {
        layout.ScrollRect.Changed.Clear();
        layout.ScrollRect.Changed.Add(onChanged);
    }
}
