using System.Numerics;

namespace Engine;

/// <summary>A railway track along a line: ballast, rails and sleepers.</summary>
public sealed class Track : Terrain
{
    public const float RailTop = 0.62f;
    const float Sleepers = 1.3f;

    [Wire] MapLine _line = null!;
    [Wire] float _scale = 1;

    /// <summary>The part that is laid, in metres along the line; an end of 0 is the line's own.</summary>
    [Wire] float _start, _end;

    readonly List<Batch> _sleepers = [];

    public MapLine Line => _line;
    public float Scale => _scale;

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Tracks.Add(this);
        base.WhenEnabled();
        var (scenery, mesh) = (Host.Current.Get<Scenery>(), Mesh.Find("sleeper"));
        var batch = scenery.Join(new(mesh, Host.Current.Get<WorldDefaults>().Material, null, Object.Layer, false, false));
        for (float at = _start; at < End; at += Sleepers * _scale)
        {
            var (position, heading) = _line.At(at);
            var place = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateRotationY(heading * MathF.PI / 180)
                * Matrix4x4.CreateTranslation(position with { Y = 0.34f * _scale }) * Transform.World;
            batch.Add(new Instance(place, mesh.Head.Paint1, mesh.Head.Paint2));
        }
        _sleepers.Add(batch);
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Tracks.Remove(this);
        foreach (var batch in _sleepers) Host.Current.Get<Scenery>().Quit(batch);
        _sleepers.Clear();
        base.WhenDisabled();
    }

    protected override void Build()
    {
        var mesh = new MeshBuilder();
        var points = new List<Vector3>();
        for (float at = _start; at <= End; at += 4) points.Add(_line.At(at).Position);
        TrackBuilder.Lay(mesh, Colors, points, _scale);
        Show(mesh);
    }

    float End => _end > 0 ? _end : _line.Length;
}
