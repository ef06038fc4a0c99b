namespace Pictures;

/// <summary>What things are cut from.</summary>
static partial class Solids
{
    /// <summary>An outline cut out of a board. Its size is from the middle to the front.</summary>
    public static Solid Plate(float z, float thick, Vector2[] outline, float round = 0)
    {
        const float bevel = 0.025f;
        return point =>
        {
            Vector2 beyond = new(Outline(outline, new(point.X, point.Y)) - round + bevel, Abs(point.Z - z) - thick + bevel);
            return Vector2.Max(beyond, default).Length() + Math.Min(Math.Max(beyond.X, beyond.Y), 0) - bevel;
        };
    }

    /// <summary>What a drill takes out of a board.</summary>
    public static Solid Bore(float x, float y, float radius) => point => new Vector2(point.X - x, point.Y - y).Length() - radius;

    /// <summary>Part of a ring: upward from its middle, and so far to both sides.</summary>
    public static Solid Bow(float x, float y, float z, float radius, float thick, float degrees)
    {
        Vector3 middle = new(x, y, z);
        Vector2 end = new(Sin(degrees * PI / 180), Cos(degrees * PI / 180));
        return point =>
        {
            var from = point - middle;
            Vector2 at = new(Abs(from.X), from.Y);
            float aside = end.Y * at.X > end.X * at.Y ? (at - end * radius).Length() : Abs(at.Length() - radius);
            return new Vector2(aside, from.Z).Length() - thick;
        };
    }

    /// <summary>Turned to the left, as far as we see.</summary>
    public static Solid Tilt(this Solid solid, float degrees) => solid.Lean(default, 0, degrees);

    public static Solid Turn(this Solid solid, Vector3 about, float degrees)
    {
        Matrix4x4.Invert(Frame(about, 0, degrees, 0), out var home);
        return point => solid(Vector3.Transform(point, home));
    }

    /// <summary>Twice, and the two melt into each other.</summary>
    public static Solid Melted(this Solid solid, float soft) => Join(soft, solid, point => solid(new(-point.X, point.Y, point.Z)));

    public static Solid Sized(this Solid solid, float size) => point => solid(point / size) * size;
    public static Solid Move(this Solid solid, Vector3 by) => point => solid(point - by);

    /// <summary>The outline of something round, in straight pieces.</summary>
    public static Vector2[] Circle(float x, float y, float radius, int sides = 16) =>
        [.. Enumerable.Range(0, sides).Select(i => new Vector2(x, y) + radius * Toward((i + 0.5f) / sides))];

    public static Vector2[] Star(float x, float y, float radius, int points = 5, float waist = 0.5f) =>
        [.. Enumerable.Range(0, points * 2).Select(i => new Vector2(x, y) + radius * (i % 2 == 0 ? 1 : waist) * Toward(i * 0.5f / points))];

    public static Vector2[] Cog(float radius, int teeth) =>
        [.. from tooth in Enumerable.Range(0, teeth)
            from corner in new[] { (1, -0.17f), (1, 0.17f), (0.74f, 0.27f), (0.74f, 0.73f) }
            select radius * corner.Item1 * Toward((tooth + corner.Item2) / teeth)];

    /// <param name="share">Of a full turn, from above to the right.</param>
    static Vector2 Toward(float share) => new(Sin(share * Tau), Cos(share * Tau));
}
