namespace Utils.Layout;

/// <summary>Tells whether a rectangle of a content overlaps the viewport, widened by a tolerance.</summary>
public struct RectVisibilityTester
{
    readonly UiRect? _viewport;
    readonly Transform? _parent;
    readonly float _tolerance;

    /// <summary>The corners of the visible area, including the tolerance, in the content's own space.</summary>
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    public RectVisibilityTester(UiRect? viewport, Transform? parent, float tolerance)
    {
        (_viewport, _parent, _tolerance) = (viewport, parent, tolerance);
        Init();
    }

    public readonly bool IsValid() => _viewport.Alive() && _parent.Alive();

    /// <summary>Updates the visible area after the viewport or the content has moved.</summary>
    public void Init()
    {
        if (!IsValid()) return;
        Span<Vector3> corners = stackalloc Vector3[4];
        _viewport!.GetCorners(corners);
        Vector3 low = _parent!.ToLocal(corners[0]), high = _parent.ToLocal(corners[2]);
        Min = new(low.X - _tolerance, low.Y - _tolerance);
        Max = new(high.X + _tolerance, high.Y + _tolerance);
    }

    /// <summary>The rectangle must be a child of the content.</summary>
    public readonly bool IsRectVisible(UiRect rect)
    {
        var place = rect.LocalPosition;
        return IsVisible(rect.Rect with { X = rect.Rect.X + place.X, Y = rect.Rect.Y + place.Y });
    }

    /// <summary>The rectangle must be in the content's own space.</summary>
    public readonly bool IsVisible(Rect rect) => rect.X <= Max.X && rect.Max.X >= Min.X && rect.Y <= Max.Y && rect.Max.Y >= Min.Y;
}
