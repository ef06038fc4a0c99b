using System.Numerics;

namespace Engine;

/// <summary>A railway track along a line: ballast, rails and sleepers.</summary>
public sealed class Track : Terrain
{
    public const float RailTop = 0.62f;
    const float Sleepers = 1.3f, Bed = 0.34f;

    [Wire] MapLine _line = null!;
    [Wire] float _scale = 1;

    /// <summary>The part that is laid, in metres along the line; an end of 0 is the line's own.</summary>
    [Wire] float _start, _end;

    public MapLine Line => _line;
    public float Scale => _scale;

    protected internal override int Rank => 1;

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Ways.Add((_line, TrackBuilder.Width * _scale));
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Ways.Remove((_line, TrackBuilder.Width * _scale));
        base.WhenDisabled();
    }

    protected override void Build()
    {
        float end = _end > 0 ? _end : _line.Length;
        var points = new List<Vector3>();
        for (float at = _start; at <= end; at += 4) points.Add(_line.At(at).Position);
        var mesh = new MeshBuilder();
        TrackBuilder.Lay(mesh, Colors, points, _scale);
        Show(mesh);

        var sleeper = Mesh.Find("sleeper");
        for (float at = _start; at < end; at += Sleepers * _scale)
        {
            var (position, heading) = _line.At(at);
            var place = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateRotationY(heading * MathF.PI / 180)
                * Matrix4x4.CreateTranslation(position with { Y = Bed * _scale }) * Transform.World;
            Show(sleeper, new Instance(place, sleeper.Head.Paint1, sleeper.Head.Paint2));
        }
    }
}
