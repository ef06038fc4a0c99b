namespace Pictures;

/// <summary>
/// Stores how far it is to a solid from the points of a grid, so that the exact distance only has to be worked out near the surface.
/// </summary>
sealed class Haze
{
    const float Cell = 0.06f, Near = 2 * Cell, Margin = 0.3f;

    readonly Solid _solid;
    readonly Vector3 _low, _high;
    readonly int _wide, _deep;
    readonly float[] _known;

    public Haze(Vector3 low, Vector3 high, Solid solid)
    {
        (_solid, _low, _high) = (solid, low - new Vector3(Margin), high + new Vector3(Margin));
        var cells = (_high - _low) / Cell;
        (_wide, _deep) = ((int)cells.X + 2, (int)cells.Z + 2);
        _known = new float[_wide * _deep * ((int)cells.Y + 2)];
        Parallel.For(0, _known.Length, i => _known[i] = solid(_low + Cell * new Vector3(i % _wide, i / _wide / _deep, i / _wide % _deep)));
    }

    public float Distance(Vector3 point)
    {
        float beyond = (Vector3.Clamp(point, _low, _high) - point).Length();
        if (beyond > 0) return beyond + Margin;
        var at = (point - _low) / Cell;
        int x = (int)at.X, y = (int)at.Y, z = (int)at.Z, first = (y * _deep + z) * _wide + x;
        float right = at.X - x, back = at.Z - z;
        float about = float.Lerp(Layer(first), Layer(first + _wide * _deep), at.Y - y);
        return about > Near ? about : _solid(point);

        float Layer(int i) =>
            float.Lerp(float.Lerp(_known[i], _known[i + 1], right), float.Lerp(_known[i + _wide], _known[i + _wide + 1], right), back);
    }
}
