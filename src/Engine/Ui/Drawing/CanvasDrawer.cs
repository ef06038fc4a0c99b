namespace Engine;

/// <summary>Walks the tree of a canvas and collects what can be seen, from back to front.</summary>
sealed class CanvasDrawer(Atlas atlas)
{
    /// <summary>How far a graphic may draw beyond its rectangle (shadows, outlines) and still be kept, in canvas units.</summary>
    const float Overhang = 120;

    CanvasPicture _canvas = null!;
    UiPicture _picture = null!;
    int _drawings, _last;
    bool _followsWorld;

    /// <summary>The box around everything that is out of sight in the branch that is being walked.</summary>
    Extent _hidden;

    public void Draw(Canvas canvas, Int2 window, UiPicture into)
    {
        (_canvas, _picture, _followsWorld) = (canvas.Picture, into, canvas.FollowsWorld);
        _last = _canvas.Begin(into, canvas.Transform.Version, atlas.Generation) ? _canvas.Drawing : -1;
        _canvas.Drawing = ++_drawings;
        _canvas.Above = canvas.Above;
        if (canvas.Object.Rect is { } rect) Walk(rect, rect.Parts, new(_canvas.Above, new(0, 0, window.X, window.Y)));
    }

    void Walk(UiRect rect, RectParts parts, in View view)
    {
        if (rect.Count == 0) WalkInto(rect, parts, view);
        else if (!TryPass(rect, view)) WalkBranch(rect, parts, view);
    }

    /// <summary>
    /// Keeps a branch as it was drawn, if nothing has changed in it or it is still out of sight. Returns false if it must be walked.
    /// </summary>
    bool TryPass(UiRect rect, in View view)
    {
        var branch = rect.Branch;
        if (!branch.TryStay(rect, view, _last, _drawings, _picture.End) && !branch.TryHide(rect, view)) return false;
        _hidden = _hidden.And(branch.Hidden);
        if (branch.Quads == 0) return true;
        _picture.Keep(branch.Quads * 4);
        _canvas.Count(branch.Texture, branch.Quads);
        return true;
    }

    void WalkBranch(UiRect rect, RectParts parts, in View view)
    {
        var (beside, first) = (_hidden, _canvas.Quads);
        _hidden = Extent.None;
        rect.Branch.Begin(rect, view, _drawings, _picture.End);
        WalkInto(rect, parts, view);
        rect.Branch.End(rect, _canvas.Quads - first, _canvas.TextureFrom(first), _hidden);
        _hidden = _hidden.And(beside);
    }

    void WalkInto(UiRect rect, RectParts parts, in View view)
    {
        if (parts.Group is { Enabled: true } group) DrawGroup(group, rect, parts, view);
        else DrawAll(rect, parts, view);
    }

    void DrawGroup(CanvasGroup group, UiRect rect, RectParts parts, View view)
    {
        view = view with { Alpha = group.IgnoreParents ? group.Alpha : view.Alpha * group.Alpha };
        int first = _canvas.Quads;
        if (group.Still?.Draw(rect, view.Alpha, atlas.Generation, _canvas, _picture) != true) DrawAll(rect, parts, view);
        group.Drawn = new(first, _canvas.Quads - first, rect.Plane, view.Alpha);
    }

    void DrawAll(UiRect rect, RectParts parts, in View view)
    {
        if (view.Alpha <= 0.002f) return;
        foreach (var graphic in parts.Graphics)
        {
            if (graphic.Enabled) Draw(graphic, rect, view);
        }
        if (rect.Count == 0) return;
        if (parts.Clip is not { Enabled: true }) WalkBelow(rect, view);
        else if (Cut(view.Window, rect.Around) is { Width: > 0, Height: > 0 } seen) WalkBelow(rect, view with { Window = seen });
        else _hidden = _hidden.And(Extent.Of(rect.Around));
    }

    void WalkBelow(UiRect rect, in View view)
    {
        for (int i = 0; i < rect.Count; i++)
        {
            if (rect[i] is UiRect { Object.Active: true, Parts: { OwnCanvas: false } parts } child) Walk(child, parts, view);
        }
    }

    void Draw(Graphic graphic, UiRect rect, in View view)
    {
        var placed = graphic.Placed;
        bool outdated = !placed.OutOfSight && !graphic.IsBuilt(atlas.Generation);
        if (outdated || !placed.Holds(rect.Version, view) && !placed.TrySlide(rect, view)) Place(graphic, rect, view);
        if (placed.Runs.IsEmpty)
        {
            _hidden = _hidden.And(placed.Extent);
            return;
        }
        placed.Write(_picture, _last, _drawings);
        foreach (var (quads, texture) in placed.Runs) _canvas.Count(texture, quads);
    }

    void Place(Graphic graphic, UiRect rect, in View view)
    {
        float scale = QuadPlacer.ScaleOf(rect.Plane);
        var around = rect.Around.Grown(Overhang * scale);
        if (scale < 0.001f || !view.Window.Overlaps(around))
        {
            graphic.Placed.Hide(around, rect, view);
            return;
        }
        var mesh = graphic.Mesh(scale, atlas.Generation, out bool resting);
        resting &= !_followsWorld || !graphic.Placed.IsMoving(rect.Plane.Translation);
        _canvas.Waits |= mesh.Waits || mesh.Fades;
        if (!resting || mesh.Waits || mesh.Fades) rect.Touch();
        graphic.Placed.Place(mesh, rect, view, resting, snaps: resting && !IsCloseUp(rect, scale, view) && !IsStretched(rect.Plane));
    }

    /// <summary>
    /// Whether a rectangle is stretched in one direction, as a breathing figure is. Such a figure isn't put on whole pixels: it moves so
    /// slowly that its head would visibly jump from one pixel to the next.
    /// </summary>
    static bool IsStretched(in Matrix3x2 plane) => MathF.Abs(MathF.Abs(plane.M11) - MathF.Abs(plane.M22)) > 1e-5f * MathF.Abs(plane.M11);

    /// <summary>
    /// Whether a picture is enlarged beyond the window. It isn't put on whole pixels: it has no visible edge,
    /// and would jump as it comes to rest.
    /// </summary>
    static bool IsCloseUp(UiRect rect, float scale, in View view) =>
        scale != rect.Canvas?.Scale && Extent.Of(view.Window).IsWithin(Extent.Of(rect.Around));

    /// <summary>Returns the common part of two rectangles, on whole pixels like everything that is drawn.</summary>
    internal static Rect Cut(Rect a, Rect b)
    {
        Vector2 min = Vector2.Max(a.Min, QuadPlacer.Snap(b.Min)), max = Vector2.Min(a.Max, QuadPlacer.Snap(b.Max));
        return new(min, Vector2.Max(max - min, default));
    }
}
