namespace Engine;

/// <summary>The solids that meshes are made of. Each stands on the origin of the current frame.</summary>
public sealed partial class MeshBuilder
{
    /// <summary>A box whose top may be smaller than its foot. The bevel takes off its upper and upright edges.</summary>
    public void Box(Vector3 at, Vector3 size, Ink ink, float bevel = 0, Vector2? top = null)
    {
        var share = top ?? Vector2.One;
        var inside = at + new Vector3(0, size.Y / 2, 0);
        int firstPlane = _planes.Count;
        Face(inside, ink, Corner(-1, 1, -1, 1), Corner(1, 1, -1, 1), Corner(1, 1, 1, 1), Corner(-1, 1, 1, 1));
        Face(inside, ink, Corner(-1, 0, -1, 1), Corner(1, 0, -1, 1), Corner(1, 0, 1, 1), Corner(-1, 0, 1, 1));
        for (int s = -1; s <= 1; s += 2)
        {
            Face(inside, ink, Corner(s, 0, -1, 0), Corner(s, 1, -1, 0), Corner(s, 1, 1, 0), Corner(s, 0, 1, 0));
            Face(inside, ink, Corner(-1, 0, s, 2), Corner(1, 0, s, 2), Corner(1, 1, s, 2), Corner(-1, 1, s, 2));
            if (bevel == 0) continue;
            Face(inside, ink, Corner(s, 1, -1, 0), Corner(s, 1, 1, 0), Corner(s, 1, 1, 1), Corner(s, 1, -1, 1));
            Face(inside, ink, Corner(-1, 1, s, 1), Corner(1, 1, s, 1), Corner(1, 1, s, 2), Corner(-1, 1, s, 2));
            for (int t = -1; t <= 1; t += 2)
            {
                Face(inside, ink, Corner(s, 0, t, 0), Corner(s, 1, t, 0), Corner(s, 1, t, 2), Corner(s, 0, t, 2));
                Face(inside, ink, Corner(s, 1, t, 0), Corner(s, 1, t, 1), Corner(s, 1, t, 2));
            }
        }
        _solids.Add(firstPlane.._planes.Count);

        // Returns a corner of the side that faces along an axis (0 to 2). The bevel moves it inwards along the other two.
        Vector3 Corner(int x, int y, int z, int axis)
        {
            float halfX = size.X / 2 * (y > 0 ? share.X : 1), halfZ = size.Z / 2 * (y > 0 ? share.Y : 1);
            return at + new Vector3(
                x * MathF.Max(0, halfX - (axis == 0 ? 0 : bevel)),
                y * (size.Y - (axis == 1 ? 0 : bevel)),
                z * MathF.Max(0, halfZ - (axis == 2 ? 0 : bevel)));
        }
    }

    /// <summary>Adds an outline in x and y that is extruded along z, by half the depth to either side.</summary>
    public void Prism(float depth, Ink ink, params ReadOnlySpan<Vector2> outline)
    {
        if (!Outline.IsConvex(outline))
        {
            Board(depth, ink, outline);
            return;
        }
        var middle = Vector2.Zero;
        foreach (var point in outline) middle += point / outline.Length;
        var inside = new Vector3(middle, 0);
        Span<Vector3> front = stackalloc Vector3[outline.Length], back = stackalloc Vector3[outline.Length];
        for (int i = 0; i < outline.Length; i++)
        {
            front[i] = new(outline[i], depth / 2);
            back[i] = new(outline[i], -depth / 2);
        }
        int firstPlane = _planes.Count;
        Face(inside, ink, front);
        Face(inside, ink, back);
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++) Face(inside, ink, front[j], front[i], back[i], back[j]);
        _solids.Add(firstPlane.._planes.Count);
    }

    /// <summary>Adds a prism with a concave outline. Faces inside it are not left out: that only works for convex solids.</summary>
    void Board(float depth, Ink ink, ReadOnlySpan<Vector2> outline)
    {
        Vector3 front = new(0, 0, depth / 2);
        foreach (var (a, b, c) in Outline.Triangles(outline))
            foreach (var side in stackalloc[] { front, -front })
                Face(default, ink, new Vector3(a, 0) + side, new Vector3(b, 0) + side, new Vector3(c, 0) + side);
        int turn = MathF.Sign(Outline.Area(outline));
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
        {
            Vector3 from = new(outline[j], 0), to = new(outline[i], 0), inwards = turn * new Vector3(from.Y - to.Y, to.X - from.X, 0);
            Face(from + inwards, ink, from + front, to + front, to - front, from - front);
        }
    }

    public void Cylinder(float radius, float topRadius, float height, int sides, Ink ink)
    {
        var inside = new Vector3(0, height / 2, 0);
        int firstPlane = _planes.Count;
        Lathe(sides, ink, smooth: true, new(radius, 0), new(topRadius, height));
        Span<Vector3> ring = stackalloc Vector3[sides];
        foreach (var (y, size) in new[] { (0, radius), (height, topRadius) })
        {
            for (int i = 0; i < sides; i++) ring[i] = new Vector3(0, y, 0) + size * Around(i, sides);
            Face(inside, ink, ring);
        }
        _solids.Add(firstPlane.._planes.Count);
    }

    /// <summary>A profile of (radius, height) points turned about the y axis.</summary>
    public void Lathe(int sides, Ink ink, bool smooth, params ReadOnlySpan<Vector2> profile)
    {
        for (int k = 1; k < profile.Length; k++)
        {
            Vector2 low = profile[k - 1], high = profile[k], slope = Vector2.Normalize(new(high.Y - low.Y, low.X - high.X));
            for (int i = 0; i < sides; i++)
            {
                Vector3 a = Around(i, sides), b = Around(i + 1, sides), normalA = Turn(slope, a), normalB = Turn(slope, b);
                if (!smooth) normalA = normalB = Vector3.Normalize(normalA + normalB);
                Side(Turn(low, a), Turn(low, b), Turn(high, b), Turn(high, a), normalA, normalB, ink);
            }
        }
    }

    /// <summary>
    /// Adds a round rod along a line in x and y. Its radius changes evenly to the last one. The ends are round as
    /// well, so a single point makes a ball.
    /// </summary>
    public void Rod(float radius, float lastRadius, int sides, Ink ink, params ReadOnlySpan<Vector2> way)
    {
        const float sharp = 0.8f;
        int last = way.Length - 1;
        bool isRing = last > 0 && Vector2.Distance(way[0], way[last]) < 1e-3f * radius;
        for (int i = 0; i <= last; i++)
        {
            var before = i > 0 ? way[i] - way[i - 1] : isRing ? way[last] - way[last - 1] : default;
            var after = i < last ? way[i + 1] - way[i] : isRing ? way[1] - way[0] : default;
            (before, after) = (before / MathF.Max(before.Length(), 1e-6f), after / MathF.Max(after.Length(), 1e-6f));
            float thick = float.Lerp(radius, lastRadius, i / MathF.Max(last, 1));
            if (Vector2.Dot(before, after) > sharp) Ring(way[i], Vector2.Normalize(before + after), 0, i > 0);
            else if (last == 0) Rings(way[i], Vector2.UnitY, -1, 1);
            else
            {
                if (i > 0) Rings(way[i], before, 0, 1);
                if (i < last) Rings(way[i], after, -1, 0);
            }

            void Rings(Vector2 middle, Vector2 ahead, int from, int to)
            {
                int count = sides / 4;
                for (int ring = from * count; ring <= to * count; ring++) Ring(middle, ahead, ring * MathF.PI / 2 / count, ring > -count);
            }

            // Adds a ring of vertices. If it leans 90 degrees forward or back, it is the point at the end of the rod.
            void Ring(Vector2 middle, Vector2 ahead, float lean, bool isJoined)
            {
                int first = _vertices.Count;
                for (int side = 0; side < sides; side++)
                {
                    var around = Around(side, sides);
                    var normal = new Vector3(-ahead.Y * around.X, ahead.X * around.X, around.Z) * MathF.Cos(lean)
                        + new Vector3(ahead, 0) * MathF.Sin(lean);
                    Add(new Vector3(middle, 0) + normal * thick, normal, ink);
                }
                for (int side = 0; side < sides && isJoined; side++)
                {
                    int a = first + side, b = first + (side + 1) % sides;
                    Triangle(a, b, b - sides);
                    Triangle(a, b - sides, a - sides);
                }
            }
        }
    }

    static Vector3 Turn(Vector2 point, Vector3 around) => around * point.X + Vector3.UnitY * point.Y;

    /// <summary>
    /// A saddle roof whose ridge runs along z: closed gables below four courses of tiles in two shades.
    /// The cover lies on the upper courses: snow, or the same tiles.
    /// </summary>
    public void Roof(Vector3 size, Ink ink, Ink cover, Ink wall, float eaves)
    {
        const int courses = 4;
        float half = size.X / 2;
        Prism(size.Z - 2 * eaves, wall, new(eaves - half, 0), new(half - eaves, 0), new(0, size.Y - 0.1f));
        var thickness = new Vector2(0, 0.28f + 0.04f * size.Y);
        for (int i = 0; i < courses; i++)
            foreach (int side in stackalloc[] { -1, 1 })
            {
                Vector2 low = Slope(side, i), high = Slope(side, i + 1), step = new(0, 0.05f);
                var course = i == 0 ? ink : cover.Shade(i % 2 == 0 ? 1 : 0.93f);
                Prism(size.Z, course, low, low + thickness, high + thickness - step, high);
            }

        Vector2 Slope(int side, float course) => new(side * half * (1 - course / courses), size.Y * course / courses - 0.1f);
    }

    /// <summary>Framed panes on the four walls of a box; every fourth pane is lighter.</summary>
    public void Windows(Vector3 size, int rows, int columns, int sideColumns, float pane, Ink glass, Ink trim)
    {
        var walls = _frame;
        for (int wall = 0; wall < 4; wall++)
        {
            var (length, distance, count) = wall % 2 == 0 ? (size.X, size.Z / 2, columns) : (size.Z, size.X / 2, sideColumns);
            Frame = Matrix4x4.CreateTranslation(0, 0, distance) * Matrix4x4.CreateRotationY(wall * MathF.PI / 2) * walls;
            float storey = size.Y / rows, cell = length / count, half = cell * pane / 2;
            for (int row = 0; row < rows; row++)
                for (int i = 0; i < count; i++)
                {
                    float x = (i + 0.5f) * cell - length / 2, low = (row + 0.24f) * storey, high = (row + 0.84f) * storey;
                    bool lighter = (row * 7 + i * 5 + wall * 3) % 4 == 0;
                    Pane(x - half - 0.12f, x + half + 0.12f, low - 0.12f, high + 0.12f, 0.03f, trim);
                    Pane(x - half, x + half, low, high, 0.06f, lighter ? glass.Shade(1.35f) : glass);
                }
        }
        Frame = walls;

        void Pane(float left, float right, float low, float high, float lift, Ink ink) =>
            Face(-Vector3.UnitZ, ink, new(left, low, lift), new(right, low, lift), new(right, high, lift), new(left, high, lift));
    }

    static Vector3 Around(int i, int sides) => new(MathF.Cos(MathF.Tau * i / sides), 0, MathF.Sin(MathF.Tau * i / sides));
}
