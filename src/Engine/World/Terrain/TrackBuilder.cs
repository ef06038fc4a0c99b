using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Makes ballast and rails along a line of points.</summary>
public static class TrackBuilder
{
    public const float Width = 4.6f;
    const float Bed = 0.36f, HalfRail = 0.09f, HalfGauge = 0.85f;

    public static void Lay(MeshBuilder mesh, MapColors colors, List<Vector3> points, float scale = 1)
    {
        Ink steel = new(0xCBD5DE, Gloss: 0.5f), rust = 0x7B5B50, ballast = colors["ballast"];
        var line = CollectionsMarshal.AsSpan(points);
        for (int i = 1; i < line.Length; i++)
        {
            Band(mesh, line, i, scale, new(-2.3f, 0.02f), new(-1.6f, Bed), ballast);
            Band(mesh, line, i, scale, new(-1.6f, Bed), new(1.6f, Bed), ballast);
            Band(mesh, line, i, scale, new(1.6f, Bed), new(2.3f, 0.02f), ballast);
            foreach (float rail in stackalloc[] { -HalfGauge, HalfGauge })
            {
                Band(mesh, line, i, scale, new(rail - HalfRail, Track.RailTop), new(rail + HalfRail, Track.RailTop), steel);
                Band(mesh, line, i, scale, new(rail - HalfRail, Bed), new(rail - HalfRail, Track.RailTop), rust);
                Band(mesh, line, i, scale, new(rail + HalfRail, Track.RailTop), new(rail + HalfRail, Bed), rust);
            }
        }
    }

    /// <summary>Adds a strip between two points of the line. Its two sides are given in the cross-section, as (across, up).</summary>
    public static void Band(MeshBuilder mesh, ReadOnlySpan<Vector3> line, int at, float scale, Vector2 left, Vector2 right, Ink ink)
    {
        Vector3 a = line[at - 1], b = line[at], across = Across(line, at - 1), next = Across(line, at);
        var inside = (a + b) / 2 + across * (left.X == right.X ? left.X * 0.9f * scale : 0) - Vector3.UnitY;
        mesh.Face(inside, ink, Corner(a, across, left), Corner(a, across, right), Corner(b, next, right), Corner(b, next, left));
        Vector3 Corner(Vector3 from, Vector3 side, Vector2 by) => from + scale * (side * by.X + Vector3.UnitY * by.Y);
    }

    /// <summary>
    /// Returns the direction to the right at a point, halfway between those of the two pieces that meet
    /// there, so that no gap opens in a bend.
    /// </summary>
    static Vector3 Across(ReadOnlySpan<Vector3> line, int at)
    {
        var along = line[Math.Min(at + 1, line.Length - 1)] - line[Math.Max(at - 1, 0)];
        return Vector3.Normalize(Vector3.Cross(Vector3.UnitY, along));
    }
}
