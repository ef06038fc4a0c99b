using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A road along a line, with stripes in its middle.</summary>
public sealed class Road : Terrain
{
    const float Piece = 4;

    /// <summary>
    /// Half the width of a stripe. Even from the greatest distance it still covers a row of pixels: a thinner
    /// one would flicker as the camera moves.
    /// </summary>
    const float HalfStripe = 0.25f;

    /// <summary>The road's height as a share of its width, so that a road lies on top of a narrower lane where they meet.</summary>
    const float Thickness = 0.012f;

    [Wire] MapLine _line = null!;
    [Wire] float _width = 6;
    [Wire] Paint _color = new("asphalt");
    [Wire] bool _stripes = true;

    public MapLine Line => _line;
    public float Width => _width;

    protected internal override int Rank => 1;

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Ways.Add((_line, _width, Land.Verge));
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Ways.Remove((_line, _width, Land.Verge));
        base.WhenDisabled();
    }

    protected override void Build()
    {
        var points = new List<Vector3>();
        for (float at = 0; at <= _line.Length; at += Piece) points.Add(_line.At(at).Position);
        var line = CollectionsMarshal.AsSpan(points);
        var mesh = new MeshBuilder();
        Ink surface = Colors[_color.Name], white = 0xF4F4F4;
        float half = _width / 2, top = _width * Thickness, paint = top + 0.03f;
        for (int i = 1; i < line.Length; i++)
        {
            TrackBuilder.Band(mesh, line, i, 1, new(-half, top), new(half, top), surface);
            if (_stripes && i % 2 == 0) TrackBuilder.Band(mesh, line, i, 1, new(-HalfStripe, paint), new(HalfStripe, paint), white);
        }
        RoundOff(line[0] - line[1], line[0]);
        RoundOff(line[^1] - line[^2], line[^1]);
        Show(mesh);

        // Adds a round end. A path that ends in the grass would look sawn off without it.
        void RoundOff(Vector3 ahead, Vector3 end)
        {
            const int Corners = 9;
            float heading = MathF.Atan2(ahead.X, ahead.Z);
            Span<Vector3> corners = stackalloc Vector3[Corners];
            for (int i = 0; i < Corners; i++)
            {
                float angle = heading + (i / (Corners - 1f) - 0.5f) * MathF.PI;
                corners[i] = end + new Vector3(half * MathF.Sin(angle), top, half * MathF.Cos(angle));
            }
            mesh.Face(end - Vector3.UnitY, surface, corners);
        }
    }
}
