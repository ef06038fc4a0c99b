using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Through what a graphic is seen: groups that fade it, clips that cut it.</summary>
readonly record struct View(float Alpha, Rect Window);

/// <summary>The quads of a graphic in window pixels, kept until it, its place or the view changes.</summary>
sealed class PlacedMesh
{
    readonly List<UiVertex> _vertices = [];
    readonly List<(int Quads, int Texture)> _runs = [];
    int _version = -1;
    View _view;

    public ReadOnlySpan<UiVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    /// <summary>Stretches that read one texture; 0: they read none.</summary>
    public List<(int Quads, int Texture)> Runs => _runs;

    /// <summary>It need not even be built.</summary>
    public bool OutOfSight { get; set; }

    public bool Holds(int version, in View view) => version == _version && view == _view;

    public void Clear(int version, in View view)
    {
        _vertices.Clear();
        _runs.Clear();
        (_version, _view) = (version, view);
    }

    /// <summary>The spare list is for quads that must be cut.</summary>
    public void Place(UiMesh mesh, Matrix3x2 plane, bool resting, List<UiVertex> spare)
    {
        if (!resting) _version = -1;
        var placer = new QuadPlacer(plane, resting, _view.Alpha);
        _vertices.AddRange(CollectionsMarshal.AsSpan(mesh.Vertices));
        var quads = CollectionsMarshal.AsSpan(_vertices);
        bool whole = true;
        for (int i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            placer.Place(quad);
            whole &= Seen(quad) == Part.All;
        }
        if (!whole)
        {
            spare.Clear();
            spare.AddRange(quads);
            Cut(mesh, CollectionsMarshal.AsSpan(spare));
            return;
        }
        for (int quad = 0, run = -1; quad < mesh.Quads; quad++) Count(mesh, quad, ref run, 1);
    }

    enum Part { None, Some, All }

    /// <summary>How much of a quad the window shows.</summary>
    Part Seen(ReadOnlySpan<UiVertex> quad)
    {
        Vector2 low = Vector2.Min(Vector2.Min(quad[0].Position, quad[1].Position), Vector2.Min(quad[2].Position, quad[3].Position));
        Vector2 high = Vector2.Max(Vector2.Max(quad[0].Position, quad[1].Position), Vector2.Max(quad[2].Position, quad[3].Position));
        Vector2 start = _view.Window.Min, end = _view.Window.Max;
        if (low.X >= start.X && low.Y >= start.Y && high.X <= end.X && high.Y <= end.Y) return Part.All;
        return high.X <= start.X || high.Y <= start.Y || low.X >= end.X || low.Y >= end.Y ? Part.None : Part.Some;
    }

    void Count(UiMesh mesh, int quad, ref int run, int made)
    {
        while (run + 1 < mesh.Runs.Count && mesh.Runs[run + 1].FirstQuad <= quad) run++;
        int texture = mesh.Vertices[quad * 4].Shape == UiShape.Picture ? mesh.Runs[run].Texture : 0;
        if (_runs.Count > 0 && _runs[^1].Texture == texture) _runs[^1] = (_runs[^1].Quads + made, texture);
        else if (made > 0) _runs.Add((made, texture));
    }

    void Cut(UiMesh mesh, Span<UiVertex> quads)
    {
        _vertices.Clear();
        for (int quad = 0, run = -1; quad < mesh.Quads; quad++)
        {
            int before = _vertices.Count;
            var corners = quads.Slice(quad * 4, 4);
            var seen = Seen(corners);
            if (seen == Part.All || seen == Part.Some && QuadTrimmer.Trim(corners, _view.Window)) _vertices.AddRange(corners);
            else if (seen == Part.Some) AddCut(new(corners));
            Count(mesh, quad, ref run, (_vertices.Count - before) / 4);
        }
    }

    void AddCut(Polygon polygon)
    {
        polygon.Cut(_view.Window);
        for (int i = 1; i + 1 < polygon.Count; i += 2)
        {
            _vertices.Add(polygon[0]);
            _vertices.Add(polygon[i]);
            _vertices.Add(polygon[i + 1]);
            _vertices.Add(polygon[Math.Min(i + 2, polygon.Count - 1)]);
        }
    }
}
