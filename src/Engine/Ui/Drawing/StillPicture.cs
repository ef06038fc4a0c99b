using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The finished quads of a group as they were last drawn. They can still be moved, scaled and faded, but only as a whole. When they fade
/// out in front of a group that shows the same, no change is visible.
/// </summary>
sealed class StillPicture
{
    readonly List<UiVertex> _drawn = [], _placed = [];
    readonly List<(int Texture, int Quads, float Alpha)> _runs = [];
    readonly Matrix3x2 _plane;
    readonly float _alpha;
    readonly int _atlas;

    /// <param name="ui">The interface that drew the group.</param>
    /// <param name="canvas">The picture of the group's canvas.</param>
    /// <param name="group">Where the group's quads are in it.</param>
    public StillPicture(Interface ui, CanvasPicture canvas, in DrawnGroup group)
    {
        (_plane, _alpha, _atlas) = (group.Plane, group.Alpha, ui.Atlas.Generation);
        _drawn.AddRange(CollectionsMarshal.AsSpan(ui.Picture.Vertices).Slice(canvas.First + group.First * 4, group.Quads * 4));
        int first = 0, end = group.First + group.Quads;
        foreach (var (texture, quads, alpha) in canvas.Runs)
        {
            int shared = Math.Min(end, first + quads) - Math.Max(group.First, first);
            if (shared > 0) _runs.Add((texture, shared, alpha));
            first += quads;
        }
    }

    /// <summary>
    /// Whether the group's quads are still in the picture. If it or its canvas was hidden since, others may have taken their place.
    /// </summary>
    public static bool CanTake(Interface ui, CanvasPicture canvas, in DrawnGroup group) =>
        canvas.IsIn(ui.Picture) && group.First + group.Quads <= canvas.Quads;

    /// <summary>Draws the quads where the group is now. Returns false when the atlas has forgotten their letters and pictures.</summary>
    public bool Draw(UiRect rect, float alpha, int atlas, CanvasPicture canvas, UiPicture into)
    {
        if (atlas != _atlas || !Matrix3x2.Invert(_plane, out var back)) return false;
        _placed.Clear();
        _placed.AddRange(CollectionsMarshal.AsSpan(_drawn));
        var placer = new QuadPlacer(back * rect.Plane, resting: false, alpha: 1);
        var quads = CollectionsMarshal.AsSpan(_placed);
        for (int i = 0; i < quads.Length; i += 4) placer.Move(quads.Slice(i, 4));
        quads.CopyTo(into.Next(quads.Length));
        float share = _alpha > 0 ? MathF.Min(1, alpha / _alpha) : 1;
        foreach (var (texture, count, own) in _runs) canvas.Count(texture, count, own * share);
        return true;
    }
}

/// <summary>Which quads of a canvas show a group, counted from the first of the canvas, and how it stood.</summary>
readonly record struct DrawnGroup(int First, int Quads, Matrix3x2 Plane, float Alpha);
