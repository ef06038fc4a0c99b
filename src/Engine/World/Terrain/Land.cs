namespace Engine;

/// <summary>A river: a line with a width in metres.</summary>
[Wire]
public sealed class River
{
    public MapLine Line { get; set; } = null!;
    public float Width { get; set; } = 16;

    /// <summary>The width at the river's end; 0 means the same width.</summary>
    public float Mouth { get; set; }
}

/// <summary>A coast: the sea lies to the right of the line, seen along it.</summary>
[Wire]
public sealed class Coast
{
    public MapLine Line { get; set; } = null!;
}

/// <summary>A round hill.</summary>
[Wire]
public sealed class Hill
{
    public Vector2 At { get; set; }
    public float Height { get; set; } = 12;
    public float Radius { get; set; } = 30;
}

/// <summary>Hills or mountains along a line.</summary>
[Wire]
public sealed class Ridge
{
    public MapLine Line { get; set; } = null!;
    public float Width { get; set; } = 60;
    public float Height { get; set; } = 30;

    /// <summary>How much the peaks differ, as a share of the height.</summary>
    public float Rough { get; set; } = 0.4f;
}

/// <summary>
/// The lie of the land: ground and water, made of rivers, coasts, hills and ridges. Height, sand and foam all follow from one
/// number, the distance to the nearest bank.
/// </summary>
public sealed class Land : Terrain
{
    public const float WaterLevel = -0.9f;
    const int Square = 160;                                              // metres: a mesh has 16-bit indexes, and is skipped out of view
    const float Slope = 12;                                              // metres from a way to where a hill has its full height
    internal const float Verge = 7;                                      // level around clearings and roads: the ground has large triangles
    const float Flat = 22;                                               // no hills within this distance of the water, in metres
    const float Mixing = 24;                                             // rounds a river's mouth

    [Wire] List<River> _rivers = [];
    [Wire] List<Coast> _coasts = [];
    [Wire] List<Hill> _hills = [];
    [Wire] List<Ridge> _ridges = [];

    /// <summary>Colours of the map's palette, between which the ground changes.</summary>
    [Wire] string _meadow = "meadow", _grass = "grass";

    /// <summary>The width in metres, a multiple of 160.</summary>
    [Wire] float _width = 800;
    [Wire] Material? _water;

    /// <summary>The ways and clearings, as they were when the ground was built.</summary>
    (MapLine Line, float Width, float Verge)[] _ways = [];
    (Matrix4x4 ToLocal, Vector2 Half)[] _clearings = [];

    /// <summary>The land of the running scene, or none.</summary>
    public static Land? Current => Host.Current.Get<WorldState>().Lands is { Count: > 0 } lands ? lands[^1] : null;

    /// <summary>Whether a thing is under a hill or in a tunnel.</summary>
    public static bool Covers(Vector3 thing)
    {
        const float Roof = 3;
        foreach (var terrain in Host.Current.Get<WorldState>().Terrains)
        {
            if (terrain is Track track && track.IsInTunnel(thing)) return true;
        }
        return Current?.Height(thing.X, thing.Z) > thing.Y + Roof;
    }

    /// <summary>Returns the distance to the nearest bank in metres; negative in the water.</summary>
    public float Shore(float x, float z)
    {
        var at = new Vector2(x, z);
        float river = float.MaxValue, sea = float.MaxValue;
        foreach (var r in _rivers) river = MathF.Min(river, MathF.Abs(r.Line.Side(at)) - HalfWidth(r, at));
        foreach (var coast in _coasts) sea = MathF.Min(sea, -coast.Line.Side(at));
        if (river == float.MaxValue || sea == float.MaxValue) return MathF.Min(MathF.Min(river, sea), 1000);
        float blend = Math.Clamp(0.5f + (sea - river) / Mixing, 0, 1);
        return sea + (river - sea) * blend - Mixing / 2 * blend * (1 - blend);
    }

    /// <summary>
    /// Returns the height of the ground. It is flat near the water, where large and small triangles meet, so
    /// that no gap can open between them.
    /// </summary>
    public float Height(float x, float z)
    {
        float shore = Shore(x, z), height = 0, ground = Math.Clamp(shore * 0.35f + WaterLevel, -3.5f, 0);
        if (shore <= Flat) return ground;
        var at = new Vector2(x, z);
        foreach (var hill in _hills)
        {
            float near = 1 - (at - hill.At).LengthSquared() / (hill.Radius * hill.Radius);
            if (near > 0) height += hill.Height * near * near;
        }
        foreach (var ridge in _ridges)
        {
            float rise = Math.Clamp(1 - MathF.Abs(ridge.Line.Side(at)) / ridge.Width, 0, 1);
            if (rise > 0) height += rise * rise * (3 - 2 * rise) * ridge.Height * (1 + ridge.Rough * Peaks(x, z));
        }
        if (height > 0) height *= Cutting(at);
        return ground + height * Math.Clamp((shore - Flat) / 16, 0, 1);
    }

    /// <summary>
    /// Returns which share of a hill's height is left at a point. Ways and clearings lie on level ground, up to where a tunnel begins.
    /// </summary>
    float Cutting(Vector2 at)
    {
        float share = 1;
        foreach (var (line, width, verge) in _ways)
            share = MathF.Min(share, (MathF.Abs(line.Side(at)) - width / 2 - verge) / Slope);
        foreach (var (toLocal, half) in _clearings)
        {
            var local = Vector3.Transform(new(at.X, 0, at.Y), toLocal);
            share = MathF.Min(share, (Vector2.Max(Vector2.Abs(new(local.X, local.Z)) - half, default).Length() - Verge) / (2 * Slope));
        }
        return Math.Clamp(share, 0, 1);
    }

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<WorldState>().Lands.Add(this);
        base.WhenEnabled();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<WorldState>().Lands.Remove(this);
        base.WhenDisabled();
    }

    protected override void Build()
    {
        _ways = [.. Host.Current.Get<WorldState>().Ways];
        _clearings = [.. Host.Current.Get<WorldState>().Clearings.Select(static one => (one.ToLocal, one.Area / 2))];
        int count = (int)(_width / Square);
        bool wet = _rivers.Count + _coasts.Count > 0;
        var (colors, material) = (Colors, _water ?? Host.Current.Get<WorldDefaults>().Water);
        var squares = new (MeshBuilder Ground, MeshBuilder? Water)[count * count];
        Parallel.For(0, squares.Length, i =>
        {
            var cache = new TerrainCache(this, i / count * Square - _width / 2, i % count * Square - _width / 2, Square);
            squares[i] = (new GroundBuilder(cache, colors, _meadow, _grass).Build(), wet ? WaterBuilder.Build(cache) : null);
        });
        foreach (var (ground, water) in squares)
        {
            Show(ground);
            if (water != null) Show(water, material: material);
        }
    }

    static float HalfWidth(River river, Vector2 at)
    {
        if (river.Mouth == 0) return river.Width / 2;
        float left = Vector2.Distance(at, river.Line.End) / 60;
        return (river.Width + (river.Mouth - river.Width) * Math.Clamp(1 - left, 0, 1)) / 2;
    }

    static float Peaks(float x, float z) =>
        (13 * MathF.Sin(z * 0.07f) + 11 * MathF.Sin(z * 0.16f + x * 0.11f) + 8 * MathF.Cos(x * 0.13f - z * 0.05f)) / 32;
}
