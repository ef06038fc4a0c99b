namespace Engine;

/// <summary>A value that changes with time, drawn through keys. It never swings past a key, and two keys make a straight line.</summary>
public sealed class Curve
{
    public readonly record struct Key(float Time, float Value);

    readonly Key[] _keys;
    readonly float[] _slopes;

    public static readonly Curve Linear = new(new Key(0, 0), new Key(1, 1));

    public Curve(params Key[] keys)
    {
        if (keys.Length == 0) throw new ArgumentException("A curve needs a key.", nameof(keys));
        _keys = [.. keys.OrderBy(key => key.Time)];
        _slopes = Slopes(_keys);
    }

    public IReadOnlyList<Key> Keys => _keys;
    public float Start => _keys[0].Time;
    public float End => _keys[^1].Time;

    /// <summary>Returns the value at a time. Before the first key, it is that key's value, and after the last key, that one's.</summary>
    public float At(float time)
    {
        if (!(time > _keys[0].Time)) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;
        int next = 1;
        while (_keys[next].Time <= time) next++;
        return Between(next - 1, time);
    }

    /// <summary>Reads <c>0@0; 1@0.3</c>: values, each at its time.</summary>
    public static Curve Parse(string text)
    {
        string[] parts = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return new Curve([.. parts.Select(ParseKey)]);
    }

    static Key ParseKey(string text)
    {
        string[] parts = text.Split('@');
        if (parts.Length != 2) throw new FormatException($"'{text}' is no key: write value@time");
        return new Key(float.Parse(parts[1], CultureInfo.InvariantCulture), float.Parse(parts[0], CultureInfo.InvariantCulture));
    }

    float Between(int from, float time)
    {
        Key a = _keys[from], b = _keys[from + 1];
        float width = b.Time - a.Time, t = (time - a.Time) / width, t2 = t * t, t3 = t2 * t;
        return a.Value * (2 * t3 - 3 * t2 + 1) + b.Value * (3 * t2 - 2 * t3)
            + width * (_slopes[from] * (t3 - 2 * t2 + t) + _slopes[from + 1] * (t3 - t2));
    }

    static float[] Slopes(Key[] keys)
    {
        var slopes = new float[keys.Length];
        if (keys.Length == 1) return slopes;
        for (int i = 0; i < keys.Length; i++)
            slopes[i] = i == 0 ? Slope(keys, 0) : i == keys.Length - 1 ? Slope(keys, i - 1) : Gentle(Slope(keys, i - 1), Slope(keys, i));
        return slopes;
    }

    static float Slope(Key[] keys, int from)
    {
        float width = keys[from + 1].Time - keys[from].Time;
        return width > 0 ? (keys[from + 1].Value - keys[from].Value) / width : 0;
    }

    /// <summary>The harmonic mean of two slopes, level at a peak: this is what keeps the curve between its keys.</summary>
    static float Gentle(float before, float after) => before * after <= 0 ? 0 : 2 * before * after / (before + after);
}
