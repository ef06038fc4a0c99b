namespace Engine;

/// <summary>The six planes of a view-projection matrix, and how small a thing may look before it is left out.</summary>
public readonly struct Frustum
{
    const float SmallestPixels = 2.5f;

    readonly Vector4 _left, _right, _bottom, _top, _near, _far, _depth;
    readonly float _pixels;

    /// <summary>If the height of the picture in pixels is not given, nothing is left out for being too small.</summary>
    public Frustum(in Matrix4x4 m, int height = 0)
    {
        _pixels = height == 0 ? float.MaxValue : new Vector3(m.M12, m.M22, m.M32).Length() * height / 2;
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        _depth = w;
        (_left, _right, _bottom) = (Unit(w + x), Unit(w - x), Unit(w + y));
        (_top, _near, _far) = (Unit(w - y), Unit(w + z), Unit(w - z));
        static Vector4 Unit(Vector4 plane) => plane / plane.AsVector3().Length();
    }

    /// <summary>Whether both look from the same place in the same direction.</summary>
    public bool IsSame(in Frustum other) => _left == other._left && _right == other._right && _top == other._top && _depth == other._depth;

    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        return radius * _pixels > SmallestPixels * Vector4.Dot(_depth, point)
            && Vector4.Dot(_left, point) > -radius && Vector4.Dot(_right, point) > -radius
            && Vector4.Dot(_bottom, point) > -radius && Vector4.Dot(_top, point) > -radius
            && Vector4.Dot(_near, point) > -radius && Vector4.Dot(_far, point) > -radius;
    }

    public bool Sees(Bounds box) =>
        Touches(_left, box) && Touches(_right, box) && Touches(_bottom, box) && Touches(_top, box)
        && Touches(_near, box) && Touches(_far, box);

    /// <summary>Whether any part of the box is on the inner side of the plane: its corner that lies farthest inside is tested.</summary>
    static bool Touches(Vector4 plane, Bounds box) =>
        Vector4.Dot(plane, new(box.Center, 1)) + Vector3.Dot(Vector3.Abs(plane.AsVector3()), box.Extent) >= 0;
}
