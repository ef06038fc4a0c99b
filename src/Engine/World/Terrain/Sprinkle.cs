namespace Engine;

/// <summary>
/// Many small things over a piece of the map: groves, flowers, people on a platform. Or, with a step, one after another:
/// parked cars, lamps, containers. The same seed at the same place always gives the same picture.
/// </summary>
public class Sprinkle : Terrain
{
    /// <summary>The height in metres above which there are only rocks and snow.</summary>
    const float TreeLine = 26;

    /// <summary>The models to choose from. One that is listed several times is chosen more often.</summary>
    [Wire] List<Mesh> _things = [];

    [Wire] int _count = 10, _seed;

    /// <summary>The size of the area along x and z of the object.</summary>
    [Wire] Vector2 _area = new(10);

    [Wire] Vector3 _step;

    /// <summary>
    /// If set, the things stand beside this line of the map, from its beginning to its end, and face it:
    /// houses on a lane, poles on a track.
    /// </summary>
    [Wire] MapLine? _along;

    /// <summary>
    /// The distance from one thing beside the line to the next, and how far they are to the right of the line
    /// (below 0: to its left), in metres.
    /// </summary>
    [Wire] float _every = 10, _beside;

    /// <summary>The smallest and the largest scale.</summary>
    [Wire] Vector2 _sizes = new(1);

    /// <summary>Colours of the map's palette, of which each copy takes one.</summary>
    [Wire] string _paint1 = "", _paint2 = "";

    /// <summary>The distance to keep from tracks, roads, water and clearings, in metres. Below 0, all of these are ignored.</summary>
    [Wire] float _clear = -1;

    /// <summary>Limits the things to woods: 0 for half of the land, 1 for the middle of groves. If null, they are everywhere.</summary>
    [Wire] float? _groves;

    /// <summary>
    /// The distance to keep from each other and from everything that was scattered before, in metres: no cow stands in a tree.
    /// </summary>
    [Wire] float _apart;

    /// <summary>
    /// The rotation in degrees, which is added to that of the line if there is one. If null, things without a line are turned by chance.
    /// </summary>
    [Wire] float? _turn;

    /// <summary>The distances along the line at which things are placed, and the positions of all copies.</summary>
    readonly List<float> _stops = [];
    readonly List<Vector2> _taken = [];

    protected internal override int Rank => 2;

    protected override void Build()
    {
        if (_things.Count == 0) return;
        _taken.Clear();
        if (_along != null) Divide(_along);
        int count = _along == null ? _count : _stops.Count;
        float?[] ground = new float?[count];
        var (state, land) = (Host.Current.Get<WorldState>(), Land.Current);
        // Calculates the cached transforms now, since the threads below must not do it at the same time.
        foreach (var clearing in state.Clearings) _ = clearing.ToLocal;
        _ = Transform.World;
        Parallel.For(0, count, i => ground[i] = Ground(i, state, land));
        for (int i = 0; i < count; i++)
        {
            var thing = _things[(int)(Chance(i, 3) * _things.Count)];
            var at = Transform.ToWorld(Spot(i));
            if (ground[i] is not { } height || !IsApart(at, state)) continue;
            _taken.Add(new(at.X, at.Z));
            Place(
                thing, Stand(at + Vector3.UnitY * height, i), Pick(_paint1, thing.Head.Paint1, Chance(i, 6)),
                Pick(_paint2, thing.Head.Paint2, Chance(i, 7)));
        }
    }

    /// <summary>
    /// Finds the places along the line. The inner side of a bend is shorter than the line, so there the distances along the line are
    /// longer: otherwise a house would stand in the next one.
    /// </summary>
    void Divide(MapLine line)
    {
        const float Closest = 0.9f, Further = 0.5f;
        _stops.Clear();
        for (float at = 0; at <= line.Length; at += _every)
        {
            if (_stops.Count == 0 || Vector3.Distance(Beside(line, at), Beside(line, _stops[^1])) >= _every * Closest) _stops.Add(at);
            else at += Further - _every;
        }
    }

    Vector3 Beside(MapLine line, float distance)
    {
        var (on, heading) = line.At(distance);
        var (sin, cos) = MathF.SinCos(heading * MathF.PI / 180);
        return on + new Vector3(cos, 0, -sin) * _beside;
    }

    /// <summary>Returns the height of the ground if there is room for the thing, otherwise null.</summary>
    float? Ground(int i, WorldState state, Land? land)
    {
        var at = Transform.ToWorld(Spot(i));
        if (_groves is { } deep && Grove(at) < deep + Chance(i, 2) * 0.7f || !IsFree(at, state, land)) return null;
        float height = _clear < 0 ? 0 : land?.Height(at.X, at.Z) ?? 0;
        return height < TreeLine ? height : null;
    }

    Vector3 Spot(int i)
    {
        if (_step != default) return _step * i;
        return _along == null
            ? new((Chance(i, 0) - 0.5f) * _area.X, 0, (Chance(i, 1) - 0.5f) * _area.Y)
            : Beside(_along, _stops[i]);
    }

    /// <summary>Returns the rotation of a copy in degrees.</summary>
    float Turn(int i) => _along == null
        ? _turn ?? Chance(i, 5) * 360
        : _along.At(_stops[i]).Heading + (_beside > 0 ? 180 : 0) + (_turn ?? 0);

    protected virtual void Place(Mesh thing, in Matrix4x4 place, Color paint1, Color paint2) => Show(thing, new(place, paint1, paint2));

    /// <summary>Returns the transform of a copy.</summary>
    Matrix4x4 Stand(Vector3 at, int i)
    {
        float size = float.Lerp(_sizes.X, _sizes.Y, Chance(i, 4)), turn = Turn(i) * MathF.PI / 180;
        var place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateFromQuaternion(Transform.Rotation);
        return place with { Translation = at };
    }

    static Color Pick(string paint, Color otherwise, float chance)
    {
        if (paint == "") return otherwise;
        var choices = Colors.Choices(paint);
        return choices[(int)(chance * choices.Count)].Color with { A = 255 };
    }

    /// <summary>
    /// Returns a number from 0 to 1 that is always the same for one thing at one place, so that leaving out one thing changes no other.
    /// </summary>
    float Chance(int i, int use)
    {
        var here = Transform.Position;
        uint mixed = (uint)(((int)here.X * 31 + (int)here.Z) * 523 + _seed * 7919 + i * 8 + use) * 2654435769u;
        mixed = (mixed ^ mixed >> 15) * 2246822519u;
        mixed = (mixed ^ mixed >> 13) * 3266489917u;
        return (mixed >> 8) / 16777216f;
    }

    /// <summary>Returns how deep in a wood a point lies. The woods are the hills of two waves.</summary>
    static float Grove(Vector3 at) => MathF.Sin(at.Z * 0.07f + 1) * MathF.Cos(at.X * 0.08f) + MathF.Sin((at.Z + at.X) * 0.031f);

    bool IsFree(Vector3 at, WorldState state, Land? land)
    {
        if (_clear < 0) return true;
        if (land?.Shore(at.X, at.Z) < _clear) return false;
        foreach (var clearing in state.Clearings)
        {
            if (clearing.Covers(at, _clear)) return false;
        }
        foreach (var (line, width, _) in state.Ways)
        {
            if (line.IsNear(new(at.X, at.Z), width / 2 + _clear)) return false;
        }
        return true;
    }

    bool IsApart(Vector3 at, WorldState state)
    {
        if (_apart <= 0) return true;
        foreach (var terrain in state.Terrains)
        {
            if (terrain is Sprinkle other && other._taken.Exists(taken => Vector2.Distance(taken, new(at.X, at.Z)) < _apart)) return false;
            if (terrain == this) break;
        }
        return true;
    }
}
