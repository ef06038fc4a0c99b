using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Through what a graphic is seen: groups that fade it, clips that cut it.</summary>
readonly record struct View(float Alpha, Rect Window);

/// <summary>The quads of a graphic in window pixels, kept until it, its place or the view changes.</summary>
sealed class PlacedMesh
{
    const float Hair = 0.004f;

    readonly List<UiVertex> _vertices = [];
    readonly List<(int Quads, int Texture)> _runs = [];
    int _version = -1;
    Matrix3x2 _plane;
    Rect _box;
    Vector2 _low, _high;

    /// <summary>It rests, and is seen whole or not at all.</summary>
    bool _slides;
    Part _seen;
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
        (_version, _view, _slides) = (version, view, false);
    }

    /// <summary>What only moved by whole pixels and stays in or out of sight, as most of a scrolling list does, is kept.</summary>
    public bool TrySlide(UiRect rect, in View view)
    {
        if (!_slides || view.Alpha != _view.Alpha || rect.Rect != _box) return false;
        var plane = rect.Plane;
        Vector2 way = plane.Translation - _plane.Translation, pixels = Vector2.Round(way), low = _low + pixels, high = _high + pixels;
        if (plane.M11 != _plane.M11 || plane.M12 != _plane.M12 || plane.M21 != _plane.M21 || plane.M22 != _plane.M22) return false;
        if ((way - pixels).LengthSquared() > Hair * Hair || Seen(low, high, view.Window) != _seen) return false;
        foreach (ref var vertex in CollectionsMarshal.AsSpan(_vertices)) vertex.Position += pixels;
        _plane.Translation += pixels;
        (_version, _view, _low, _high) = (rect.Version, view, low, high);
        return true;
    }

    /// <summary>The spare list is for quads that must be cut.</summary>
    public void Place(UiMesh mesh, UiRect rect, bool resting, List<UiVertex> spare)
    {
        if (!resting) _version = -1;
        (_plane, _box, _low, _high) = (rect.Plane, rect.Rect, new(float.MaxValue), new(float.MinValue));
        var placer = new QuadPlacer(_plane, resting, _view.Alpha);
        _vertices.AddRange(CollectionsMarshal.AsSpan(mesh.Vertices));
        var quads = CollectionsMarshal.AsSpan(_vertices);
        for (int i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            placer.Place(quad);
            (_low, _high) = (Vector2.MinNative(_low, Low(quad)), Vector2.MaxNative(_high, High(quad)));
        }
        _seen = Seen(_low, _high, _view.Window);
        _slides = _seen != Part.Some && resting;
        if (_seen == Part.None) _vertices.Clear();
        else if (_seen == Part.Some) Cut(mesh, spare);
        else for (int quad = 0, run = -1; quad < mesh.Quads; quad++) Count(mesh, quad, ref run, 1);
    }

    enum Part { None, Some, All }

    static Vector2 Low(ReadOnlySpan<UiVertex> quad) =>
        Vector2.MinNative(Vector2.MinNative(quad[0].Position, quad[1].Position), Vector2.MinNative(quad[2].Position, quad[3].Position));

    static Vector2 High(ReadOnlySpan<UiVertex> quad) =>
        Vector2.MaxNative(Vector2.MaxNative(quad[0].Position, quad[1].Position), Vector2.MaxNative(quad[2].Position, quad[3].Position));

    /// <summary>How much of a box the window shows.</summary>
    static Part Seen(Vector2 low, Vector2 high, Rect window)
    {
        Vector2 start = window.Min, end = window.Max;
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

    void Cut(UiMesh mesh, List<UiVertex> spare)
    {
        spare.Clear();
        spare.AddRange(Vertices);
        var quads = CollectionsMarshal.AsSpan(spare);
        _vertices.Clear();
        for (int quad = 0, run = -1; quad < mesh.Quads; quad++)
        {
            int before = _vertices.Count;
            var corners = quads.Slice(quad * 4, 4);
            var seen = Seen(Low(corners), High(corners), _view.Window);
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
