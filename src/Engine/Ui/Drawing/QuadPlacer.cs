using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// Brings quads from a graphic's own space to window pixels. What stands upright lands on whole pixels, so that edges and
/// letters are crisp; boxes get the margin that their soft edge needs.
/// </summary>
readonly struct QuadPlacer(Matrix3x2 plane, bool resting, float alpha)
{
    /// <summary>A little more than a half, so that letters whose origin lies between two pixels all go the same way.</summary>
    const float Half = 0.5f + 1 / 128f;

    readonly Matrix3x2 _plane = plane;
    readonly float _scale = ScaleOf(plane), _alpha = alpha;
    readonly bool _upright = MathF.Abs(plane.M12) + MathF.Abs(plane.M21) < 1e-4f, _resting = resting;

    /// <summary>Returns how many window pixels one unit has.</summary>
    public static float ScaleOf(Matrix3x2 plane) => MathF.Sqrt(MathF.Abs(plane.GetDeterminant()));

    /// <summary>Returns the whole pixel that an upright edge lands on.</summary>
    public static Vector2 Snap(Vector2 point) => new(MathF.Floor(point.X + Half), MathF.Floor(point.Y + Half));

    /// <summary>Places a quad, by changing its four corners.</summary>
    public void Place(Span<UiVertex> quad)
    {
        bool upright = _upright && quad[0].Position.X == quad[1].Position.X && quad[0].Position.Y == quad[3].Position.Y;
        if (upright) PlaceUpright(quad);
        else foreach (ref var v in quad) v.Position = Vector2.Transform(v.Position, _plane);
        if (_alpha < 1) Fade(quad, _alpha);
        ref var first = ref quad[0];
        if (first.HalfWidth + first.HalfHeight + first.Corner + first.Soft + first.Amount > 0) PlaceBox(quad, first, upright);
    }

    /// <summary>Does the same for a quad that was placed before, and so has the margin for its soft edge already.</summary>
    public void Move(Span<UiVertex> quad)
    {
        foreach (ref var v in quad)
        {
            v.Position = Vector2.Transform(v.Position, _plane);
            v.At *= _scale;
            (v.HalfWidth, v.HalfHeight, v.Corner, v.Soft) = (Scaled(v.HalfWidth), Scaled(v.HalfHeight), Scaled(v.Corner), Scaled(v.Soft));
            if (v.Shape == UiShape.Line) v.Amount = Scaled(v.Amount);
        }
    }

    void PlaceUpright(Span<UiVertex> quad)
    {
        var scale = Vector128.Create(_plane.M11, _plane.M22, _plane.M11, _plane.M22);
        var shift = Vector128.Create(_plane.M31, _plane.M32, _plane.M31, _plane.M32);
        if (_resting) shift += Vector128.Create(Half);
        for (int i = 0; i < 4; i += 2)
        {
            Vector2 a = quad[i].Position, b = quad[i + 1].Position;
            var both = Vector128.Create(a.X, a.Y, b.X, b.Y) * scale + shift;
            if (_resting) both = Vector128.Floor(both);
            (quad[i].Position, quad[i + 1].Position) = (new(both[0], both[1]), new(both[2], both[3]));
        }
    }

    static void Fade(Span<UiVertex> quad, float alpha)
    {
        foreach (ref var v in quad) v.Color = v.Color with { A = (byte)(v.Color.A * alpha + 0.5f) };
    }

    void PlaceBox(Span<UiVertex> quad, UiVertex first, bool upright)
    {
        bool ownBox = first.Shape != UiShape.Hole && first.HalfWidth > 0 && first.HalfWidth == UiMesh.Sixteenths(MathF.Abs(first.At.X));
        ushort width = Scaled(first.HalfWidth), height = Scaled(first.HalfHeight), corner = Scaled(first.Corner), soft = Scaled(first.Soft);
        ushort amount = first.Shape == UiShape.Line ? Math.Max(Scaled(first.Amount), (ushort)16) : first.Amount;
        var half = Vector2.Abs(quad[2].Position - quad[0].Position) / 2;
        bool fits = ownBox && upright;                                  // the box gets the quad's size, which rounding has changed a little
        if (fits) (width, height) = (UiMesh.Sixteenths(half.X), UiMesh.Sixteenths(half.Y));
        foreach (ref var v in quad)
        {
            v.At = fits ? new(MathF.CopySign(half.X, v.At.X), MathF.CopySign(half.Y, v.At.Y)) : v.At * _scale;
            (v.HalfWidth, v.HalfHeight, v.Corner, v.Soft, v.Amount) = (width, height, corner, soft, amount);
        }
        if (ownBox && first.Shape != UiShape.Picture) Widen(quad, first.Soft / 32f * _scale + 1);
    }

    ushort Scaled(ushort value) => (ushort)MathF.Min(value * _scale + 0.5f, ushort.MaxValue);

    /// <summary>Moves the corners outwards along the quad's own sides.</summary>
    static void Widen(Span<UiVertex> quad, float by)
    {
        Vector2 across = Direction(quad[3].Position - quad[0].Position) * by, up = Direction(quad[1].Position - quad[0].Position) * by;
        quad[0].Position -= across + up;
        quad[1].Position += up - across;
        quad[2].Position += across + up;
        quad[3].Position += across - up;
        foreach (ref var v in quad) v.At += new Vector2(MathF.CopySign(by, v.At.X), MathF.CopySign(by, v.At.Y));
    }

    static Vector2 Direction(Vector2 v) => v == default ? default : Vector2.Normalize(v);
}
