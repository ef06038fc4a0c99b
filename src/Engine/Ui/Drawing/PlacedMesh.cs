using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How a graphic is seen: the alpha of the groups around it, and the part of the window that clips leave.</summary>
readonly record struct View(float Alpha, Rect Window);

/// <summary>The quads of a graphic in window pixels, kept until it, its place or the view changes.</summary>
sealed class PlacedMesh
{
    const float Tolerance = 0.004f;

    /// <summary>A graphic that moves by less than this part of a pixel in each frame counts as resting.</summary>
    const float Creep = 0.02f;

    /// <summary>The least alpha of what counts as visible, of 255; and the softest edge of what is no shadow, in 1/16 pixels.</summary>
    const int Faint = 60, SoftEdge = 24;

    /// <summary>All quads, and those that a clip leaves when only a part is seen.</summary>
    readonly List<UiVertex> _whole = [], _cut = [];
    readonly List<(int Quads, int Texture)> _runs = [];
    int _version = -1, _drawing, _first, _movedIn;
    bool _glides;
    Matrix3x2 _plane;

    /// <summary>How far the graphic has moved since its quads were placed.</summary>
    Vector2 _slid;

    /// <summary>The position from which the graphic last began to move.</summary>
    Vector2 _home;
    Rect _box;
    UiMesh? _mesh;
    bool _rests;
    Part _seen;
    View _view;

    /// <summary>Runs of quads that read one texture; 0 if they read none.</summary>
    public ReadOnlySpan<(int Quads, int Texture)> Runs => CollectionsMarshal.AsSpan(_runs);

    /// <summary>Whether the graphic is out of sight, so that its quads needn't even be built.</summary>
    public bool OutOfSight { get; private set; }

    /// <summary>The box around all its quads, visible or not.</summary>
    public Extent Extent { get; private set; }

    public bool Holds(int version, in View view) => version == _version && view == _view;

    /// <param name="around">A box outside which nothing of the graphic is drawn.</param>
    public void Hide(Rect around, UiRect rect, in View view)
    {
        Stand(rect, view, resting: true);
        (OutOfSight, _seen, Extent) = (true, Part.None, Extent.Of(around));
        _whole.Clear();
        _runs.Clear();
    }

    void Stand(UiRect rect, in View view, bool resting)
    {
        (_version, _plane, _box, _view, _rests) = (resting ? rect.Version : -1, rect.Plane, rect.Rect, view, resting);
    }

    /// <summary>Writes its quads into the picture, unless they are still there from the last drawing of its canvas.</summary>
    public void Write(UiPicture picture, int last, int drawing)
    {
        bool stands = _drawing == last && _first == picture.End;
        (_first, _drawing) = (picture.End, drawing);
        var seen = CollectionsMarshal.AsSpan(_seen == Part.All ? _whole : _cut);
        if (stands)
        {
            picture.Keep(seen.Length);
            return;
        }
        var written = picture.Next(seen.Length);
        seen.CopyTo(written);
        if (_slid == default) return;
        foreach (ref var vertex in written) vertex.Position += _slid;
    }

    /// <summary>
    /// Keeps the quads if the graphic has only moved by whole pixels, as in a scrolling list: at most they are clipped again. Returns false
    /// if they must be placed again.
    /// </summary>
    public bool TrySlide(UiRect rect, in View view)
    {
        if (!_rests || view.Alpha != _view.Alpha || rect.Rect != _box) return false;
        var plane = rect.Plane;
        Vector2 way = plane.Translation - _plane.Translation, pixels = Vector2.Round(way);
        if (plane.X != _plane.X || plane.Y != _plane.Y || Vector2.GreaterThanAny(Vector2.Abs(way - pixels), new(Tolerance))) return false;
        if (OutOfSight && Extent.Moved(pixels).Reaches(Extent.Of(view.Window))) return false;
        _plane.Translation += pixels;
        _slid += pixels;
        (_version, _view, Extent) = (rect.Version, view, Extent.Moved(pixels));
        Show();
        return true;
    }

    /// <summary>
    /// Whether the graphic moves from frame to frame. A single jump to another place doesn't count, nor does a hop and back.
    /// </summary>
    public bool IsMoving(Vector2 to)
    {
        Vector2 way = to - _plane.Translation, part = Vector2.Abs(way - Vector2.Round(way));
        if (Vector2.GreaterThanAny(part, new(Creep)))
        {
            if (Clock.Frame - _movedIn >= Graphic.Still) _home = _plane.Translation;
            bool isBack = Vector2.DistanceSquared(to, _home) < Tolerance * Tolerance;
            (_glides, _movedIn) = (!isBack && Clock.Frame - _movedIn == 1, Clock.Frame);
        }
        else if (Clock.Frame - _movedIn >= Graphic.Still) _glides = false;
        return _glides;
    }

    /// <param name="snaps">Whether upright edges are put on whole pixels.</param>
    public void Place(UiMesh mesh, UiRect rect, in View view, bool resting, bool snaps)
    {
        Stand(rect, view, resting);
        (_mesh, OutOfSight, _seen, _slid, Extent) = (mesh, false, Part.Some, default, Extent.None);
        var placer = new QuadPlacer(_plane, snaps, _view.Alpha);
        _whole.Clear();
        _whole.AddRange(CollectionsMarshal.AsSpan(mesh.Vertices));
        var quads = CollectionsMarshal.AsSpan(_whole);
        for (int i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            placer.Place(quad);
            Extent = Extent.And(Around(quad));
        }
        Show();
    }

    void Show()
    {
        var (before, now) = (_seen, Seen(Extent, Extent.Of(_view.Window)));
        (_seen, _drawing) = (now, 0);
        if (now == before && now != Part.Some) return;
        _runs.Clear();
        _cut.Clear();
        if (now == Part.Some) Cut();
        else if (now == Part.All)
            for (int quad = 0, run = -1; quad < _mesh!.Quads; quad++) Count(quad, ref run, 1);
    }

    /// <summary>Returns four points of each quad, such as a letter, unless they are clipped.</summary>
    public List<Vector2> Points()
    {
        var points = new List<Vector2>();
        for (int quad = 0; quad < _whole.Count; quad += 4)
        {
            var (low, size) = (_whole[quad].Position + _slid, _whole[quad + 2].Position - _whole[quad].Position);
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.25f, 0.25f), (0.25f, 0.75f), (0.75f, 0.25f), (0.75f, 0.75f)])
                if (_view.Window.Contains(low + size * new Vector2(x, y))) points.Add(low + size * new Vector2(x, y));
        }
        return points;
    }

    /// <summary>Whether the graphic is visible at a point of the window. Shadows and rounded corners are ignored.</summary>
    public bool Covers(Vector2 point, Atlas atlas)
    {
        if (!_view.Window.Contains(point)) return false;
        for (int quad = 0, run = -1; quad < _whole.Count / 4; quad++)
        {
            while (run + 1 < _mesh!.Runs.Count && _mesh.Runs[run + 1].FirstQuad <= quad) run++;
            UiVertex low = _whole[quad * 4], high = _whole[quad * 4 + 2];
            var share = (point - _slid - low.Position) / (high.Position - low.Position);
            if (Vector2.LessThanAny(share, default) || Vector2.GreaterThanAny(share, Vector2.One)) continue;
            if (Math.Max(low.Color.A, high.Color.A) < Faint || low.Soft > SoftEdge) continue;
            if (low.Shape == UiShape.Box) return true;
            if (low.Shape != UiShape.Picture) continue;
            if (atlas.Alpha(_mesh.Runs[run].Texture, low.Uv + (high.Uv - low.Uv) * share) >= Faint) return true;
        }
        return false;
    }

    enum Part { None, Some, All }

    static Extent Around(ReadOnlySpan<UiVertex> quad) =>
        Extent.Of(quad[0].Position).And(Extent.Of(quad[1].Position)).And(Extent.Of(quad[2].Position)).And(Extent.Of(quad[3].Position));

    static Part Seen(in Extent box, in Extent window) =>
        box.IsWithin(window) ? Part.All : box.Reaches(window) ? Part.Some : Part.None;

    void Count(int quad, ref int run, int made)
    {
        while (run + 1 < _mesh!.Runs.Count && _mesh.Runs[run + 1].FirstQuad <= quad) run++;
        int texture = _whole[quad * 4].Shape == UiShape.Picture ? _mesh.Runs[run].Texture : 0;
        if (_runs.Count > 0 && _runs[^1].Texture == texture) _runs[^1] = (_runs[^1].Quads + made, texture);
        else if (made > 0) _runs.Add((made, texture));
    }

    void Cut()
    {
        var quads = CollectionsMarshal.AsSpan(_whole);
        var window = new Rect(_view.Window.Min - _slid, _view.Window.Size);
        var around = Extent.Of(window);
        for (int quad = 0, run = -1; quad * 4 < quads.Length; quad++)
        {
            int before = _cut.Count;
            var corners = quads.Slice(quad * 4, 4);
            var seen = Seen(Around(corners), around);
            if (seen != Part.None) _cut.AddRange(corners);
            if (seen == Part.Some && !QuadTrimmer.Trim(CollectionsMarshal.AsSpan(_cut)[before..], window))
            {
                CollectionsMarshal.SetCount(_cut, before);
                AddCut(corners, window);
            }
            Count(quad, ref run, (_cut.Count - before) / 4);
        }
    }

    /// <summary>Clips a quad that <see cref="QuadTrimmer"/> can't. Not inlined, because this is rare and the polygon is large.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    void AddCut(ReadOnlySpan<UiVertex> quad, Rect window)
    {
        var polygon = new Polygon(quad);
        polygon.Cut(window);
        for (int i = 1; i + 1 < polygon.Count; i += 2)
        {
            _cut.Add(polygon[0]);
            _cut.Add(polygon[i]);
            _cut.Add(polygon[i + 1]);
            _cut.Add(polygon[Math.Min(i + 2, polygon.Count - 1)]);
        }
    }
}
