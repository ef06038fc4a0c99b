namespace Pictures;

/// <summary>Returns how far a point is from a surface; below zero inside.</summary>
delegate float Solid(Vector3 point);

/// <summary>The solids of which busts are made. Their width, height and depth are measured from the middle to the edge.</summary>
static class Solids
{
    public static Solid Ball(float x, float y, float z, float wide, float high, float deep)
    {
        Vector3 middle = new(x, y, z), size = new(wide, high, deep), square = size * size;
        return point =>
        {
            var from = point - middle;
            float share = (from / size).Length();
            return share * (share - 1) / Math.Max((from / square).Length(), 1e-6f);
        };
    }

    /// <summary>A solid between a ball, which has edge 2, and a box, which has a much larger one.</summary>
    public static Solid Pebble(float x, float y, float z, float wide, float high, float deep, float edge)
    {
        Vector3 middle = new(x, y, z), size = new(wide, high, deep);
        return point =>
        {
            var share = Vector3.Abs(point - middle) / size;
            float whole = Pow(Pow(share.X, edge) + Pow(share.Y, edge) + Pow(share.Z, edge), 1 / edge);
            return (1 - 1 / Math.Max(whole, 1e-4f)) * (point - middle).Length() * 0.9f;
        };
    }

    public static Solid Box(float x, float y, float z, float wide, float high, float deep, float round = 0.02f)
    {
        Vector3 middle = new(x, y, z), size = new(wide - round, high - round, deep - round);
        return point =>
        {
            var beyond = Vector3.Abs(point - middle) - size;
            return Vector3.Max(beyond, default).Length() + Math.Min(Math.Max(beyond.X, Math.Max(beyond.Y, beyond.Z)), 0) - round;
        };
    }

    /// <summary>A rod with round ends that may grow thinner.</summary>
    public static Solid Rod(Vector3 from, Vector3 to, float thick, float thin)
    {
        var way = to - from;
        float length = way.LengthSquared(), less = thick - thin, slant = length - less * less;
        return point =>
        {
            var at = point - from;
            float along = Vector3.Dot(at, way), beyond = along - length, aside = (at * length - way * along).LengthSquared();
            float limit = Sign(less) * less * less * aside;
            if (Sign(beyond) * slant * beyond * beyond * length > limit) return Sqrt(aside + beyond * beyond * length) / length - thin;
            if (Sign(along) * slant * along * along * length < limit) return Sqrt(aside + along * along * length) / length - thick;
            return (Sqrt(aside * slant / length) + along * less) / length - thick;
        };
    }

    public static Solid Curve(float thick, params Vector3[] points) =>
        Join(thick * 0.3f, [.. points.Zip(points.Skip(1), (from, to) => Rod(from, to, thick, thick))]);

    /// <summary>An outline of (radius, height) points turned about an upright axis, in flat pieces as the game's models are.</summary>
    public static Solid Turned(float y, float round, params Vector2[] outline)
    {
        const int sides = 14;
        const float sector = Tau / sides;
        return point =>
        {
            float turn = Atan2(point.Z, point.X) / sector, radius = Sqrt(point.X * point.X + point.Z * point.Z);
            return Outline(outline, new(radius * Cos((turn - Round(turn)) * sector), point.Y - y)) - round;
        };
    }

    /// <summary>A ball with flat faces, like the trees of the game.</summary>
    public static Solid Gem(float x, float y, float z, float wide, float high, float deep, int around = 12, int rings = 6) =>
        Ball(x, y, z, wide, high, deep).Carved(new(x, y, z), around, rings, high / Math.Max(wide, deep));

    /// <summary>A round solid cut into flat faces that touch it; they lie in rings about its middle.</summary>
    public static Solid Carved(this Solid round, Vector3 middle, int around = 12, int rings = 8, float flat = 1)
    {
        const float edge = 0.015f, near = 0.01f;
        var faces = new List<Vector4>();
        for (int ring = 0; ring < rings; ring++)
        {
            float up = PI * ((ring + 0.5f) / rings - 0.5f);
            int count = Math.Max(4, 2 * (int)Round(around * Cos(up) / 2 + 0.2f));
            for (int i = 0; i < count; i++)
            {
                float turn = Tau * (i + ring % 2 * 0.5f) / count + PI / 2;
                var away = Vector3.Normalize(new(Cos(up) * Cos(turn), Sin(up) * flat, Cos(up) * Sin(turn)));
                var point = middle + away * 2.5f;
                for (int step = 0; step < 80; step++) point -= away * round(point) * 0.7f;
                var normal = Slope(round, point, near);
                faces.Add(new(normal, -Vector3.Dot(normal, point)));
            }
        }
        return point =>
        {
            float highest = float.MinValue;
            foreach (var face in faces)
            {
                float above = Vector4.Dot(face, new(point, 1));
                if (above > highest - edge) highest = above > highest + edge ? above : -Blend(-highest, -above, edge);
            }
            return highest;
        };
    }

    /// <summary>A piece of cloth that lies on the front of something, the same to both sides of x.</summary>
    public static Solid Cloth(this Solid under, float thick, Vector2[] outline, float x = 0) => point =>
    {
        float aside = Outline(outline, new(Abs(point.X - x), point.Y)) - 0.012f;
        return -Blend(thick - under(point), -Math.Max(aside, -point.Z), 0.035f);
    };

    static float Outline(Vector2[] corners, Vector2 point)
    {
        float nearest = float.MaxValue;
        bool inside = false;
        for (int i = 0, last = corners.Length - 1; i < corners.Length; last = i++)
        {
            Vector2 from = corners[i], side = corners[last] - from, at = point - from;
            float share = Math.Clamp(Vector2.Dot(at, side) / Math.Max(side.LengthSquared(), 1e-9f), 0, 1);
            nearest = Math.Min(nearest, (at - side * share).LengthSquared());
            if (from.Y > point.Y != corners[last].Y > point.Y && at.X < side.X * at.Y / side.Y) inside = !inside;
        }
        return inside ? -Sqrt(nearest) : Sqrt(nearest);
    }

    // ---- solids made of others ----------------------------------------------

    static float Blend(float a, float b, float soft)
    {
        float near = Math.Max(soft - Abs(a - b), 0);
        return Math.Min(a, b) - near * near / soft * 0.25f;
    }

    public static Solid Join(float soft, params Solid[] solids) => point =>
    {
        float nearest = solids[0](point);
        for (int i = 1; i < solids.Length; i++) nearest = Blend(nearest, solids[i](point), soft);
        return nearest;
    };

    public static Solid Cut(this Solid solid, Solid away, float soft = 0.03f) => point => -Blend(-solid(point), away(point), soft);
    public static Solid Only(this Solid solid, Solid within) => point => Math.Max(solid(point), within(point));
    public static Solid Grown(this Solid solid, float by) => point => solid(point) - by;
    public static Solid Twice(this Solid solid) => point => solid(new(Abs(point.X), point.Y, point.Z));

    /// <summary>Adds waves to the surface, as of wool.</summary>
    public static Solid Knitted(this Solid solid) => point => (solid(point) - 0.013f * Cos(Atan2(point.Z, point.X) * 28)) * 0.85f;

    /// <summary>Leans a solid back about a line from ear to ear, and then to the right.</summary>
    public static Solid Lean(this Solid solid, Vector3 about, float back, float right = 0)
    {
        Matrix4x4.Invert(Frame(about, back, 0, right), out var home);
        return point => solid(Vector3.Transform(point, home));
    }

    public static Matrix4x4 Frame(Vector3 about, float back, float turn, float right) =>
        Matrix4x4.CreateTranslation(-about) * Matrix4x4.CreateRotationZ(right * PI / 180) * Matrix4x4.CreateRotationX(back * PI / 180)
        * Matrix4x4.CreateRotationY(turn * PI / 180) * Matrix4x4.CreateTranslation(about);

    /// <summary>Returns the normal of a surface.</summary>
    public static Vector3 Slope(Solid solid, Vector3 at, float near)
    {
        Vector3 a = new(1, -1, -1), b = new(-1, -1, 1), c = new(-1, 1, -1), d = new(1, 1, 1);
        return Vector3.Normalize(a * solid(at + a * near) + b * solid(at + b * near) + c * solid(at + c * near) + d * solid(at + d * near));
    }

    /// <summary>Returns the point of a surface that is seen from the front at x and y.</summary>
    public static Vector3 Front(this Solid solid, float x, float y, float before = 0)
    {
        float z = 1.6f;
        for (int step = 0; step < 60; step++) z -= solid(new(x, y, z)) * 0.8f;
        return new(x, y, z + before);
    }
}
