using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Walks the tree of a canvas and collects what can be seen, from back to front.</summary>
sealed class CanvasDrawer(Atlas atlas)
{
    /// <summary>How far a graphic may draw beyond its rectangle (shadows, outlines) and still be kept, in canvas units.</summary>
    const float Overhang = 120;

    readonly record struct State(float Alpha, Rect Window);

    CanvasPicture _picture = null!;

    public void Draw(Canvas canvas, Int2 window)
    {
        _picture = canvas.Picture;
        _picture.Clear();
        _picture.Changed = false;
        if (canvas.Object.Rect is { } rect) Walk(rect, new(Above(rect), new(0, 0, window.X, window.Y)));
    }

    /// <summary>A canvas with its own order fades with the groups around it.</summary>
    static float Above(UiRect rect)
    {
        float alpha = 1;
        for (var at = rect.Parent; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            alpha *= group.Alpha;
            if (group.IgnoreParents) break;
        }
        return alpha;
    }

    void Walk(UiRect rect, State state)
    {
        var components = rect.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is CanvasGroup { Enabled: true } group) state = state with { Alpha = group.IgnoreParents ? group.Alpha : state.Alpha * group.Alpha };
        }
        if (state.Alpha <= 0.002f) return;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Graphic { Enabled: true } graphic) Draw(graphic, rect, state);
            else if (components[i] is Clip { Enabled: true }) state = state with { Window = Cut(state.Window, Around(rect)) };
        }
        if (state.Window.Width <= 0 || state.Window.Height <= 0) return;
        for (int i = 0; i < rect.Count; i++)
        {
            if (rect[i] is UiRect child && child.Object.Active && child.Get<Canvas>() is not { OwnOrder: true, Enabled: true }) Walk(child, state);
        }
    }

    void Draw(Graphic graphic, UiRect rect, State state)
    {
        var world = rect.World;
        var around = Around(rect);
        float scale = new QuadPlacer(world, true).Scale, over = Overhang * scale;
        if (scale < 0.001f || !state.Window.Overlaps(new(around.X - over, around.Y - over, around.Width + 2 * over, around.Height + 2 * over))) return;
        var mesh = graphic.Mesh(scale, atlas.Generation, out bool resting);
        if (!resting) _picture.Changed = true;
        var placer = new QuadPlacer(world, resting);
        var vertices = CollectionsMarshal.AsSpan(mesh.Vertices);
        int run = -1;
        for (int quad = 0; quad < mesh.Quads; quad++)
        {
            while (run + 1 < mesh.Runs.Count && mesh.Runs[run + 1].FirstQuad <= quad) run++;
            var corners = vertices.Slice(quad * 4, 4);
            Add(corners, placer, state, corners[0].Shape == UiShape.Picture ? mesh.Runs[run].Texture : 0);
        }
    }

    void Add(ReadOnlySpan<UiVertex> corners, QuadPlacer placer, State state, int texture)
    {
        Span<UiVertex> placed = stackalloc UiVertex[4];
        placer.Place(corners, placed);
        Vector2 min = placed[0].Position, max = min;
        foreach (ref var v in placed)
        {
            (min, max) = (Vector2.Min(min, v.Position), Vector2.Max(max, v.Position));
            if (state.Alpha < 1) v.Color = v.Color with { A = (byte)(v.Color.A * state.Alpha + 0.5f) };
        }
        var window = state.Window;
        if (max.X <= window.X || max.Y <= window.Y || min.X >= window.Max.X || min.Y >= window.Max.Y) return;
        if (min.X >= window.X && min.Y >= window.Y && max.X <= window.Max.X && max.Y <= window.Max.Y)
        {
            _picture.Count(texture);
            _picture.Vertices.AddRange(placed);
        }
        else AddCut(placed, window, texture);
    }

    void AddCut(ReadOnlySpan<UiVertex> quad, Rect window, int texture)
    {
        var polygon = new Polygon(quad);
        polygon.Cut(window);
        for (int i = 1; i + 1 < polygon.Count; i += 2)
        {
            _picture.Count(texture);
            _picture.Vertices.Add(polygon[0]);
            _picture.Vertices.Add(polygon[i]);
            _picture.Vertices.Add(polygon[i + 1]);
            _picture.Vertices.Add(polygon[Math.Min(i + 2, polygon.Count - 1)]);
        }
    }

    /// <summary>The upright rectangle around a turned one, in window pixels.</summary>
    internal static Rect Around(UiRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetCorners(corners);
        Vector3 min = corners[0], max = min;
        foreach (var corner in corners) (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    internal static Rect Cut(Rect a, Rect b)
    {
        Vector2 min = Vector2.Max(a.Min, b.Min), max = Vector2.Min(a.Max, b.Max);
        return new(min, Vector2.Max(max - min, default));
    }
}
