namespace Engine;

/// <summary>Where the rectangle is in the window.</summary>
public sealed partial class UiRect
{
    Matrix3x2 _plane;
    int _planeVersion = -1;

    /// <summary>
    /// Transforms points of the own space to window pixels. What is rotated out of the canvas's plane is seen from its front, without
    /// perspective.
    /// </summary>
    internal Matrix3x2 Plane
    {
        get
        {
            if (_planeVersion == Version) return _plane;
            _planeVersion = Version;
            if (Parent is not UiRect parent || !LocalRotation.IsIdentity || base.LocalPosition.Z != 0)
                return _plane = new(World.M11, World.M12, World.M21, World.M22, World.M41, World.M42);
            var (above, scale, place) = (parent.Plane, LocalScale, PlaceIn(parent));
            return _plane = new(above.M11 * scale.X, above.M12 * scale.X, above.M21 * scale.Y, above.M22 * scale.Y,
                place.X * above.M11 + place.Y * above.M21 + above.M31, place.X * above.M12 + place.Y * above.M22 + above.M32);
        }
    }

    /// <summary>The rectangle's own scale while no motion changes it.</summary>
    [Wire] float _restingScale = 1;

    /// <summary>
    /// Sets a scale that will stay, for something shown smaller or larger than it was designed. Whatever motion shows it, it is painted for
    /// this scale at once.
    /// </summary>
    public void SetRestingScale(Vector3 scale)
    {
        LocalScale = scale;
        _restingScale = scale.X * scale.Y != 0 ? MathF.Sqrt(MathF.Abs(scale.X * scale.Y)) : 1;
    }

    /// <summary>How many window pixels a unit has once all motions are over.</summary>
    internal float FindRestingScale(Canvas canvas) =>
        Parent is UiRect parent && canvas.Object.Rect != this ? parent.FindRestingScale(canvas) * _restingScale : canvas.Scale;

    /// <summary>The upright rectangle around this one, in window pixels.</summary>
    internal Rect Around
    {
        get
        {
            var (plane, own) = (Plane, Rect);
            Vector2 half = own.Size / 2, middle = Vector2.Transform(own.Center, plane);
            Vector2 reach = new(
                MathF.Abs(plane.M11) * half.X + MathF.Abs(plane.M21) * half.Y,
                MathF.Abs(plane.M12) * half.X + MathF.Abs(plane.M22) * half.Y);
            return new(middle - reach, reach * 2);
        }
    }

    public override Vector3 Center => ToWorld(new(Rect.Center, 0));

    /// <summary>Converts a point of the window to the rectangle's own space.</summary>
    internal Vector2 Inside(Vector2 point)
    {
        var plane = Plane;
        if (plane is { M12: 0, M21: 0 } && plane.M11 * plane.M22 != 0)
            return new((point.X - plane.M31) / plane.M11, (point.Y - plane.M32) / plane.M22);
        return Matrix3x2.Invert(plane, out var back) ? Vector2.Transform(point, back) : new(float.NaN);
    }

    /// <summary>Returns the corners in window pixels: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        var (min, max) = (Rect.Min, Rect.Max);
        corners[0] = ToWorld(new(min, 0));
        corners[1] = ToWorld(new(min.X, max.Y, 0));
        corners[2] = ToWorld(new(max, 0));
        corners[3] = ToWorld(new(max.X, min.Y, 0));
    }

    /// <summary>Whether a point of the window lies within.</summary>
    public bool Contains(Vector2 point) => Rect.Contains(Inside(point));
}
