using System.Numerics;

namespace Engine;

/// <summary>
/// Brings quads from a graphic's own space to window pixels. What stands upright lands on whole pixels, so that edges and
/// letters are crisp; boxes get the margin that their soft edge needs.
/// </summary>
readonly struct QuadPlacer(Matrix4x4 world, bool resting)
{
    /// <summary>A little more than a half, so that letters whose origin lies between two pixels all go the same way.</summary>
    const float Half = 0.5f + 1 / 128f;

    readonly Matrix3x2 _place = new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
    readonly bool _upright = MathF.Abs(world.M12) + MathF.Abs(world.M21) < 1e-4f;

    public float Scale { get; } = MathF.Sqrt(MathF.Abs(world.M11 * world.M22 - world.M12 * world.M21));

    public void Place(ReadOnlySpan<UiVertex> from, Span<UiVertex> to)
    {
        var first = from[0];
        bool ownBox = first.Shape != UiShape.Hole && first.HalfWidth > 0 && first.HalfWidth == UiMesh.Sixteenths(MathF.Abs(first.At.X));
        for (int i = 0; i < 4; i++)
        {
            var v = from[i];
            v.Position = Vector2.Transform(v.Position, _place);
            if (_upright && resting) v.Position = new(MathF.Floor(v.Position.X + Half), MathF.Floor(v.Position.Y + Half));
            v.At *= Scale;
            v.HalfWidth = Scaled(v.HalfWidth);
            v.HalfHeight = Scaled(v.HalfHeight);
            v.Corner = Scaled(v.Corner);
            v.Soft = Scaled(v.Soft);
            if (v.Shape == UiShape.Line) v.Amount = (ushort)Math.Max((int)Scaled(v.Amount), 16);
            to[i] = v;
        }
        if (!ownBox) return;
        if (_upright) FitBox(to);
        if (first.Shape != UiShape.Picture) Widen(to, first.Soft / 32f * Scale + 1);
    }

    ushort Scaled(ushort value) => (ushort)MathF.Min(value * Scale + 0.5f, ushort.MaxValue);

    /// <summary>Rounding changed the quad's size a little: the box inside follows.</summary>
    static void FitBox(Span<UiVertex> quad)
    {
        var half = Vector2.Abs(quad[2].Position - quad[0].Position) / 2;
        for (int i = 0; i < 4; i++)
        {
            quad[i].At = new(MathF.CopySign(half.X, quad[i].At.X), MathF.CopySign(half.Y, quad[i].At.Y));
            quad[i].HalfWidth = UiMesh.Sixteenths(half.X);
            quad[i].HalfHeight = UiMesh.Sixteenths(half.Y);
        }
    }

    /// <summary>Moves the corners outwards along the quad's own sides.</summary>
    static void Widen(Span<UiVertex> quad, float by)
    {
        var across = Direction(quad[3].Position - quad[0].Position);
        var up = Direction(quad[1].Position - quad[0].Position);
        ReadOnlySpan<Vector2> ways = [-across - up, up - across, across + up, across - up];
        for (int i = 0; i < 4; i++)
        {
            quad[i].Position += ways[i] * by;
            quad[i].At += new Vector2(MathF.CopySign(by, quad[i].At.X), MathF.CopySign(by, quad[i].At.Y));
        }
    }

    static Vector2 Direction(Vector2 v) => v == default ? default : Vector2.Normalize(v);
}
