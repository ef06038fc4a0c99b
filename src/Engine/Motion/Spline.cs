namespace Engine;

/// <summary>
/// A smooth way through knots, which lie in the space of its object. Positions on the way are given as shares of its length, from 0 to 1.
/// </summary>
public sealed class Spline : Component
{
    const int Parts = 16;                                                // straight pieces between two knots

    float[] _lengths = [];
    Vector3[] _points = [];

    [Wire]
    public List<Vector3> Knots { get; set { field = value; _points = []; } } = [];

    /// <summary>Whether the way goes on from the last knot to the first.</summary>
    [Wire]
    public bool Closed { get; set { field = value; _points = []; } }

    /// <summary>The length of the way, measured in the object's own space.</summary>
    public float Length
    {
        get
        {
            Measure();
            return _lengths.Length == 0 ? 0 : _lengths[^1];
        }
    }

    /// <summary>Returns the point at a share of the length, in the world.</summary>
    public Vector3 At(float share)
    {
        var (from, part) = Find(share);
        if (_points.Length == 0) return Transform.Position;
        return Transform.ToWorld(from + 1 < _points.Length ? Vector3.Lerp(_points[from], _points[from + 1], part) : _points[from]);
    }

    /// <summary>Returns the direction of the way at a share of its length. The vector has the length 1.</summary>
    public Vector3 Direction(float share)
    {
        int from = Math.Min(Find(share).From, _points.Length - 2);
        if (from < 0) return Transform.Forward;
        return Vector3.Normalize(Vector3.TransformNormal(_points[from + 1] - _points[from], Transform.World));
    }

    /// <summary>Returns the share of the length at which the way comes nearest to a place in the world.</summary>
    public float Nearest(Vector3 place)
    {
        Measure();
        place = Transform.ToLocal(place);
        float best = float.MaxValue, at = 0;
        for (int i = 0; i + 1 < _points.Length; i++)
        {
            var way = _points[i + 1] - _points[i];
            float t = way == default ? 0 : Math.Clamp(Vector3.Dot(place - _points[i], way) / way.LengthSquared(), 0, 1);
            float distance = Vector3.DistanceSquared(place, _points[i] + way * t);
            if (distance >= best) continue;
            (best, at) = (distance, _lengths[i] + (_lengths[i + 1] - _lengths[i]) * t);
        }
        return Length > 0 ? at / Length : 0;
    }

    (int From, float Part) Find(float share)
    {
        float way = Math.Clamp(share, 0, 1) * Length;
        if (_lengths.Length < 2) return (0, 0);
        int next = Array.BinarySearch(_lengths, way);
        if (next >= 0) return (next, 0);
        int from = Math.Min(~next, _lengths.Length - 1) - 1;
        return (from, (way - _lengths[from]) / (_lengths[from + 1] - _lengths[from]));
    }

    void Measure()
    {
        if (_points.Length > 0 || Knots.Count == 0) return;
        int pieces = (Closed ? Knots.Count : Knots.Count - 1) * Parts;
        _points = new Vector3[pieces + 1];
        _lengths = new float[pieces + 1];
        for (int i = 0; i <= pieces; i++)
        {
            _points[i] = Between(i / Parts, i % Parts / (float)Parts);
            if (i > 0) _lengths[i] = _lengths[i - 1] + Vector3.Distance(_points[i - 1], _points[i]);
        }
    }

    Vector3 Between(int knot, float t)
    {
        Vector3 a = Knot(knot - 1), b = Knot(knot), c = Knot(knot + 1), d = Knot(knot + 2);
        float t2 = t * t, t3 = t2 * t;
        return (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3) / 2;
    }

    /// <summary>Returns a knot. Before the first and after the last knot, an open way goes straight on.</summary>
    Vector3 Knot(int index)
    {
        int count = Knots.Count;
        if (Closed) return Knots[(index + count) % count];
        if (count == 1) return Knots[0];
        if (index < 0) return 2 * Knots[0] - Knots[1];
        return index < count ? Knots[index] : Knots[^1] + (index - count + 1) * (Knots[^1] - Knots[^2]);
    }
}

/// <summary>A place on a spline, as a share of its length.</summary>
sealed class SplineBinding(Transform owner, Spline way) : Binding
{
    float _share;

    public override EngineObject Owner => owner;
    public override int Count => 1;

    public override Vector4 Value
    {
        get => new(_share, 0, 0, 0);
        set
        {
            _share = value.X;
            owner.Position = way.At(_share);
            if (owner is not UiRect) owner.Forward = way.Direction(_share);
        }
    }
}
