namespace Engine;

/// <summary>Finds what the pointer meets on the canvases: the highest order first, of one canvas what is drawn last.</summary>
sealed class HitTester(Interface ui)
{
    public Graphic? Find(Vector2 point)
    {
        for (int i = ui.Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = ui.Canvases[i];
            if (canvas.Sheet != null || canvas.Root != canvas || canvas.Object.Rect is not { } rect || !Blocks(rect)) continue;
            if (Find(rect, point) is { } found) return found;
        }
        return null;
    }

    /// <summary>Whether a canvas with its own order may stop the pointer, according to the groups around it.</summary>
    static bool Blocks(UiRect rect)
    {
        for (var at = rect.Parent as UiRect; at != null; at = at.Parent as UiRect)
        {
            if (at.Parts.Group is not { Enabled: true } group) continue;
            if (!group.BlocksPointer) return false;
            if (group.IgnoreParents) return true;
        }
        return true;
    }

    static Graphic? Find(UiRect rect, Vector2 point)
    {
        var parts = rect.Parts;
        if (parts.Group is { Enabled: true, BlocksPointer: false } || parts.Canvas is { Enabled: true, TakesPointer: false })
            return FindFree(rect, point);
        if (parts.Clip is { Enabled: true } && !rect.Contains(point)) return null;
        for (int i = rect.Count - 1; i >= 0; i--)
        {
            if (rect[i] is UiRect child && child.Object.Active && !child.Parts.OwnCanvas && Find(child, point) is { } found) return found;
        }
        return Own(rect, parts, point);
    }

    /// <summary>
    /// Finds a graphic below a group that lets the pointer through. There, only groups that ignore their parents stop the pointer.
    /// </summary>
    static Graphic? FindFree(UiRect rect, Vector2 point)
    {
        for (int i = rect.Count - 1; i >= 0; i--)
        {
            if (rect[i] is not UiRect child || !child.Object.Active) continue;
            var found = child.Parts.Group is { Enabled: true, IgnoreParents: true } ? Find(child, point) : FindFree(child, point);
            if (found != null) return found;
        }
        return null;
    }

    static Graphic? Own(UiRect rect, RectParts parts, Vector2 point)
    {
        if (parts.Graphics.Length == 0) return null;
        var at = rect.Inside(point);
        if (!rect.Rect.Contains(at)) return null;
        for (int i = parts.Graphics.Length - 1; i >= 0; i--)
        {
            if (parts.Graphics[i].Enabled && parts.Graphics[i].HitTest(at)) return parts.Graphics[i];
        }
        return null;
    }
}
