namespace Engine;

/// <summary>A railway track along a line: ballast, rails and sleepers.</summary>
public sealed class Track : Terrain
{
    public const float RailTop = 0.62f;
    const float Sleepers = 1.3f, Bed = 0.34f;

    /// <summary>The length of a straight piece of rail, in metres. In bends, the pieces are half as long.</summary>
    const float Piece = 4;

    [Wire] MapLine _line = null!;
    [Wire] float _gauge = 1;

    /// <summary>
    /// The part that can be seen, in metres along the line. An end of 0 or less counts back from the line's
    /// end. The rest runs through tunnels.
    /// </summary>
    [Wire] float _start, _end;

    /// <summary>
    /// The part that can be seen, as it is entered in the list of ways. It has no level ground beside it, so that the
    /// hill begins at the mouth of the tunnel.
    /// </summary>
    (MapLine Line, float Width, float Verge) _way;

    public MapLine Line { get => _line; set => _line = value; }
    /// <summary>The scale of the track, 1 being the usual one. Vehicles on it are scaled as well.</summary>
    public float Gauge => _gauge;

    protected internal override int Rank => 1;

    public float Start => _start;
    public float End => _end > 0 ? _end : _line.Length + _end;

    /// <summary>Whether a thing is on a part of the track that can't be seen. If another track lies there, it is no tunnel.</summary>
    internal bool IsInTunnel(Vector3 thing)
    {
        const float OnIt = 1;
        var at = new Vector2(thing.X, thing.Z);
        if (!_line.IsNear(at, OnIt)) return false;
        foreach (var way in Host.Current.Get<WorldState>().Ways)
        {
            if (way.Line.IsNear(at, OnIt)) return false;
        }
        return true;
    }

    protected internal override void WhenEnabled()
    {
        _way = (_line.Part(_start, End), TrackBuilder.Width * _gauge, 0);
        Host.Current.Get<WorldState>().Ways.Add(_way);
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Ways.Remove(_way);
        base.WhenDisabled();
    }

    protected override void Build()
    {
        float end = End;
        var points = new List<Vector3>();
        for (float at = _start; at <= end; at += Piece)
        {
            var (position, heading) = _line.At(at);
            points.Add(position);
            bool isBent = MathF.Abs(_line.At(at + Piece).Heading - heading) > 2;
            if (isBent && at + Piece <= end) points.Add(_line.At(at + Piece / 2).Position);
        }
        var mesh = new MeshBuilder();
        TrackBuilder.Lay(mesh, Colors, points, _gauge);
        Show(mesh);

        var sleeper = Mesh.Find("sleeper");
        for (float at = _start; at < end; at += Sleepers * _gauge)
        {
            var (position, heading) = _line.At(at);
            var place = Matrix4x4.CreateScale(_gauge) * Matrix4x4.CreateRotationY(heading * MathF.PI / 180)
                * Matrix4x4.CreateTranslation(position with { Y = Bed * _gauge }) * Transform.World;
            Show(sleeper, new Instance(place, sleeper.Head.Paint1, sleeper.Head.Paint2));
        }
    }
}
