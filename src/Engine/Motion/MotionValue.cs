namespace Engine;

/// <summary>
/// What a property shall become: <c>1</c> from where it is, <c>0..1</c>, <c>+20</c> more than it is, keys <c>0@0; 15@0.3</c>,
/// or an expression with variables.
/// </summary>
public sealed class MotionValue
{
    readonly Expression? _from, _to;
    readonly Curve[] _curves = [];
    readonly bool _relative;

    MotionValue(string text)
    {
        if (text.Contains('@'))
        {
            _curves = Keys(text);
            return;
        }
        int dots = text.IndexOf("..", StringComparison.Ordinal);
        string last = (dots < 0 ? text : text[(dots + 2)..]).Trim();
        if (dots >= 0) _from = new Expression(text[..dots]);
        _relative = last is ['+', ..];
        _to = new Expression(_relative ? last[1..] : last);
    }

    public static MotionValue Parse(string text) => new(text);

    internal bool HasStart => _from != null || _curves.Length > 0;

    /// <summary>How long the keys take; 0 when there are none.</summary>
    internal float Length => _curves.Length == 0 ? 0 : _curves[0].End;

    /// <summary>The value if it needs no variables, or how long its keys take; otherwise 0.</summary>
    internal float Fixed => _to is { Constant: true } ? _to.Of(default).Number.X : Length;

    internal float Number(MotionScope scope) => _to!.Of(scope).Number.X;

    internal Quantity Start(MotionScope scope) => _from?.Of(scope) ?? Key(0);

    /// <summary>Returns the value at the end. A relative one is added to the property's current value.</summary>
    internal Quantity End(MotionScope scope, Vector4 now)
    {
        if (_curves.Length > 0) return Key(Length);
        var end = _to!.Of(scope);
        return _relative ? Quantity.Join(new Quantity(now, 4), end, static (x, y) => x + y) : end;
    }

    internal bool HasKeys => _curves.Length > 0;

    internal Quantity Key(float time)
    {
        Vector4 value = default;
        for (int i = 0; i < _curves.Length; i++) value[i] = _curves[i].At(time);
        return new Quantity(value, _curves.Length);
    }

    /// <summary>One curve for each number of the keys.</summary>
    static Curve[] Keys(string text)
    {
        var keys = new List<(Quantity Value, float Time)>();
        foreach (string key in text.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = key.Split('@');
            if (parts.Length != 2) throw new FormatException($"'{key.Trim()}' is no key: write value@time");
            keys.Add((new Expression(parts[0]).Of(default), Values.Number(parts[1])));
        }
        return [.. Enumerable.Range(0, keys.Max(key => key.Value.Count))
            .Select(i => new Curve([.. keys.Select(key => new Curve.Key(key.Time, key.Value.Number[i]))]))];
    }
}
