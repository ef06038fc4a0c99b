using System.Numerics;

namespace Engine;

/// <summary>Finds what the pointer meets on the canvases: the highest order first, of one canvas what is drawn last.</summary>
sealed class HitTester(Interface ui)
{
    public Graphic? Find(Vector2 point)
    {
        for (int i = ui.Canvases.Count - 1; i >= 0; i--)
        {
            var canvas = ui.Canvases[i];
            if (canvas.Root != canvas || canvas.Object.Rect is not { } rect || !Blocks(rect)) continue;
            if (Find(rect, point) is { } found) return found;
        }
        return null;
    }

    /// <summary>Groups around a canvas with its own order count for it too.</summary>
    static bool Blocks(UiRect rect)
    {
        for (var at = rect.Parent; at != null; at = at.Parent)
        {
            if (at.Get<CanvasGroup>() is not { Enabled: true } group) continue;
            if (!group.BlocksPointer) return false;
            if (group.IgnoreParents) return true;
        }
        return true;
    }

    static Graphic? Find(UiRect rect, Vector2 point)
    {
        var components = rect.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is CanvasGroup { Enabled: true, BlocksPointer: false } or Canvas { Enabled: true, TakesPointer: false }) return FindFree(rect, point);
            if (components[i] is Clip { Enabled: true } && !rect.Contains(point)) return null;
        }
        for (int i = rect.Count - 1; i >= 0; i--)
        {
            if (rect[i] is UiRect child && child.Object.Active && child.Get<Canvas>() is not { OwnOrder: true, Enabled: true }
                && Find(child, point) is { } found) return found;
        }
        return Own(rect, point);
    }

    /// <summary>Below a group that lets the pointer through, only groups that ignore their parents stop it.</summary>
    static Graphic? FindFree(UiRect rect, Vector2 point)
    {
        for (int i = rect.Count - 1; i >= 0; i--)
        {
            if (rect[i] is not UiRect child || !child.Object.Active) continue;
            var found = child.Get<CanvasGroup>() is { Enabled: true, IgnoreParents: true } ? Find(child, point) : FindFree(child, point);
            if (found != null) return found;
        }
        return null;
    }

    static Graphic? Own(UiRect rect, Vector2 point)
    {
        var components = rect.Object.Components;
        for (int i = components.Count - 1; i >= 0; i--)
        {
            if (components[i] is not Graphic { Enabled: true } graphic) continue;
            var local = rect.ToLocal(new(point, 0));
            var at = new Vector2(local.X, local.Y);
            if (rect.Rect.Contains(at) && graphic.Meets(at)) return graphic;
        }
        return null;
    }
}
