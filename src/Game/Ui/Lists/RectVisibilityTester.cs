using System.Numerics;

namespace Utils.Layout;

/// <summary>Tells whether a rectangle of a content overlaps the viewport, widened by a tolerance.</summary>
public struct RectVisibilityTester
{
    readonly UiRect? _viewport;
    readonly Transform? _parent;
    readonly float _tolerance;
    Vector2 _min, _max;

    public RectVisibilityTester(UiRect? viewport, Transform? parent, float tolerance)
    {
        (_viewport, _parent, _tolerance) = (viewport, parent, tolerance);
        Init();
    }

    public readonly bool IsValid() => _viewport.Alive() && _parent.Alive();

    /// <summary>Looks anew where the viewport is.</summary>
    public void Init()
    {
        if (!IsValid()) return;
        Span<Vector3> corners = stackalloc Vector3[4];
        _viewport!.GetCorners(corners);
        Vector3 low = _parent!.ToLocal(corners[0]), high = _parent.ToLocal(corners[2]);
        _min = new(low.X - _tolerance, low.Y - _tolerance);
        _max = new(high.X + _tolerance, high.Y + _tolerance);
    }

    /// <summary>The rectangle must be a child of the content.</summary>
    public readonly bool IsRectVisible(UiRect rect)
    {
        var box = rect.Rect;
        var place = rect.LocalPosition;
        float left = place.X + box.X, right = left + box.Width, bottom = place.Y + box.Y, top = bottom + box.Height;
        bool across = left <= _max.X && right >= _min.X, upright = bottom <= _max.Y && top >= _min.Y;
        return across && upright;
    }
}
