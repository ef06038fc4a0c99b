/*
 * Small value types for places and areas: whole-number vectors, rectangles, boxes and rays. Rect,
 * IntRect and IntBounds store a corner and a size, while Bounds stores its middle and half its
 * size, so the MinMax methods convert from two corners. Edges count differently: the rectangles
 * leave out their upper edges, but Bounds includes all its faces.
 */
using System.Runtime.CompilerServices;

namespace Engine;

public record struct Int2(int X, int Y)
{
    public static Int2 operator +(Int2 a, Int2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Int2 operator -(Int2 a, Int2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Int2 operator *(Int2 a, int b) => new(a.X * b, a.Y * b);
    public static implicit operator Vector2(Int2 v) => new(v.X, v.Y);
}

public record struct Int3(int X, int Y, int Z)
{
    public static Int3 operator +(Int3 a, Int3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Int3 operator -(Int3 a, Int3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static implicit operator Vector3(Int3 v) => new(v.X, v.Y, v.Z);
}

/// <summary>A rectangle from its lower left corner.</summary>
public record struct Rect(float X, float Y, float Width, float Height)
{
    public Rect(Vector2 corner, Vector2 size) : this(corner.X, corner.Y, size.X, size.Y) { }

    public static Rect MinMax(Vector2 min, Vector2 max) => new(min, max - min);

    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(X + Width, Y + Height);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);

    /// <summary>Returns the rectangle enlarged by this much on every side.</summary>
    public readonly Rect Grown(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);

    /// <summary>
    /// The lower edges belong to the rectangle and the upper ones don't, so of two neighbours that
    /// meet at x = 10 only the right one contains that point. A rectangle without width or height
    /// contains nothing.
    /// </summary>
    public readonly bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height;
    /// <summary>
    /// The comparisons are strict, so rectangles that only share an edge don't overlap.
    /// </summary>
    public readonly bool Overlaps(Rect o) => o.X < X + Width && o.X + o.Width > X && o.Y < Y + Height && o.Y + o.Height > Y;

    /// <summary>Compares all four numbers at once, since the interface compares many rectangles in each frame.</summary>
    public readonly bool Equals(Rect o) => Unsafe.BitCast<Rect, Vector4>(this) == Unsafe.BitCast<Rect, Vector4>(o);

    public override readonly int GetHashCode() => HashCode.Combine(X, Y, Width, Height);
}

public record struct IntRect(int X, int Y, int Width, int Height)
{
    public readonly Int2 Min => new(X, Y);
    public readonly Int2 Max => new(X + Width, Y + Height);
    /// <summary>
    /// Max is one past the last cell: X = 2 with Width = 3 covers 2, 3 and 4.
    /// </summary>
    public readonly bool Contains(Int2 p) => p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height;
}

/// <summary>A box along the axes, by its middle and half its size.</summary>
public record struct Bounds(Vector3 Center, Vector3 Extent)
{
    public static Bounds MinMax(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public readonly Vector3 Min => Center - Extent;
    public readonly Vector3 Max => Center + Extent;
    public readonly Vector3 Size => Extent * 2;

    /// <summary>
    /// Takes the place of the record's own deconstruction and gives the full size, so the result
    /// can't go back into the constructor, which wants half of it.
    /// </summary>
    public readonly void Deconstruct(out Vector3 center, out Vector3 size) => (center, size) = (Center, Size);

    /// <summary>
    /// Clamping leaves a point unchanged only if it is inside or on a face.
    /// </summary>
    public readonly bool Contains(Vector3 p) => Vector3.Min(Vector3.Max(p, Min), Max) == p;
    /// <summary>
    /// The present box always stays included. A default one is a point at the origin, so begin with
    /// a box around the first point instead.
    /// </summary>
    public readonly Bounds Including(Vector3 p) => MinMax(Vector3.Min(Min, p), Vector3.Max(Max, p));
    public readonly Bounds Including(Bounds b) => MinMax(Vector3.Min(Min, b.Min), Vector3.Max(Max, b.Max));

    public readonly bool Overlaps(Bounds o)
    {
        // The gap on each axis. With middles 3 apart and extents 1 and 2 it is 0: the boxes touch,
        // which counts as overlapping.
        var apart = Vector3.Abs(Center - o.Center) - Extent - o.Extent;
        return apart is { X: <= 0, Y: <= 0, Z: <= 0 };
    }
}

public record struct IntBounds
{
    public IntBounds(Int3 min, Int3 size) => (Min, Size) = (min, size);

    public Int3 Min { get; set; }
    public Int3 Size { get; set; }
    public readonly Int3 Max => Min + Size;

    /// <summary>
    /// Halved as floats, so a size of 3 from 0 has its middle at 1.5.
    /// </summary>
    public readonly void Deconstruct(out Vector3 center, out Int3 size) => (center, size) = ((Vector3)Min + (Vector3)Size / 2, Size);
}

/// <summary>A half line; its direction has length 1.</summary>
public record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public readonly Vector3 At(float distance) => Origin + Direction * distance;
}

/// <summary>A half line in a plane. Its direction is brought to length 1; one too short for that counts as none.</summary>
public record struct Ray2(Vector2 Origin, Vector2 Direction)
{
    const float Shortest = 1e-5f;

    /// <summary>
    /// Replaces the record's own property. It has no setter, so a with expression can't bring in
    /// another length: (3, 4) becomes (0.6, 0.8), and At measures true distances.
    /// </summary>
    public Vector2 Direction { get; } = Direction.Length() > Shortest ? Vector2.Normalize(Direction) : Vector2.Zero;

    public readonly Vector2 At(float distance) => Origin + Direction * distance;
}
