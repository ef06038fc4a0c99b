using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>The upright box around things, in window pixels.</summary>
readonly struct Extent
{
    /// <summary>
    /// The lower left corner, and the upper right one negated. So the box around two boxes has the lesser of each number.
    /// </summary>
    readonly Vector128<float> _sides;

    Extent(Vector128<float> sides) => _sides = sides;

    Extent(Vector2 low, Vector2 high) : this(Vector128.Create(low.X, low.Y, -high.X, -high.Y)) { }

    public static Extent None => new(Vector128.Create(float.MaxValue));
    public static Extent Of(Rect box) => new(box.Min, box.Max);
    public static Extent Of(Vector2 point) => new(point, point);

    public Extent And(in Extent other) => new(Vector128.MinNative(_sides, other._sides));
    public Extent Moved(Vector2 way) => new(_sides + Vector128.Create(way.X, way.Y, -way.X, -way.Y));

    public bool IsWithin(in Extent window) => Vector128.GreaterThanOrEqualAll(_sides, window._sides);

    public bool Reaches(in Extent window) =>
        Vector128.LessThanAll(_sides, -Vector128.Shuffle(window._sides, Vector128.Create(2, 3, 0, 1)));
}
