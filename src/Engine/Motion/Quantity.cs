namespace Engine;

/// <summary>A value on its way from content to a property: up to four numbers, or an object to go to.</summary>
readonly record struct Quantity(Vector4 Number, int Count, Transform? Place = null)
{
    public static implicit operator Quantity(float number) => new(new Vector4(number, 0, 0, 0), 1);

    public static Quantity Of(object? value) => value switch
    {
        float number => number,
        int number => number,
        long number => number,
        double number => (float)number,
        bool yes => yes ? 1 : 0,
        Vector2 v => new Quantity(new Vector4(v, 0, 0), 2),
        Vector3 v => new Quantity(new Vector4(v, 0), 3),
        Vector4 v => new Quantity(v, 4),
        Color c => new Quantity(new Vector4(c.R, c.G, c.B, c.A), 4),
        Color32 c => Of((Color)c),
        Component c => new Quantity(default, 0, c.Transform),
        SceneObject o => new Quantity(default, 0, o.Transform),
        null => 0,
        _ => throw new FormatException($"a {value.GetType().Name} is nothing to count with"),
    };

    /// <summary>Combines two quantities number by number. A single number is combined with each number of the other quantity.</summary>
    public static Quantity Join(Quantity a, Quantity b, Func<float, float, float> join)
    {
        var (x, y) = (a.Count == 1 ? new Vector4(a.Number.X) : a.Number, b.Count == 1 ? new Vector4(b.Number.X) : b.Number);
        return new Quantity(new Vector4(join(x.X, y.X), join(x.Y, y.Y), join(x.Z, y.Z), join(x.W, y.W)), Math.Max(a.Count, b.Count));
    }
}
