using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A road along a line, with stripes in its middle.</summary>
public sealed class Road : Terrain
{
    const float Piece = 4;

    [Wire] MapLine _line = null!;
    [Wire] float _width = 6;
    [Wire] Paint _color = new("asphalt");
    [Wire] bool _stripes = true;

    public MapLine Line => _line;
    public float Width => _width;

    protected internal override int Rank => 1;

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Ways.Add((_line, _width));
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Ways.Remove((_line, _width));
        base.WhenDisabled();
    }

    protected override void Build()
    {
        var points = new List<Vector3>();
        for (float at = 0; at <= _line.Length; at += Piece) points.Add(_line.At(at).Position);
        var line = CollectionsMarshal.AsSpan(points);
        var mesh = new MeshBuilder();
        Ink surface = Colors[_color.Name], white = 0xF4F4F4;
        float half = _width / 2;
        for (int i = 1; i < line.Length; i++)
        {
            TrackBuilder.Band(mesh, line, i, 1, new(-half, 0.06f), new(half, 0.06f), surface);
            if (_stripes && i % 2 == 0) TrackBuilder.Band(mesh, line, i, 1, new(-0.11f, 0.09f), new(0.11f, 0.09f), white);
        }
        Show(mesh);
    }
}
