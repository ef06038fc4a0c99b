namespace Engine;

/// <summary>What the player sees of an object, and whether a click would reach it.</summary>
static class Visibility
{
    const float Faint = 0.02f;

    /// <summary>Returns the part of the window in which the object is visible; empty if it can't be seen.</summary>
    public static Rect Of(SceneObject o)
    {
        if (!o.Alive() || !o.ActiveInTree) return default;
        var window = new Rect(default, Host.Current.MachineDevice.Size);
        return o.Rect != null ? Clipped(o.Rect, window) : InWorld(o, window);
    }

    /// <summary>Returns what keeps a click from the object; null if a click reaches it, and the point at which it does.</summary>
    public static string? Obstacle(SceneObject o, out Vector2 point)
    {
        var shown = Of(o);
        point = shown.Center;
        if (shown.Width < 1 || shown.Height < 1) return "it is off the screen";
        if (Handler(o)?.Get<Selectable>() is { Answers: false }) return "it is disabled";
        string? first = null;
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0.5f, 0.5f), (0.25f, 0.5f), (0.75f, 0.5f), (0.5f, 0.25f), (0.5f, 0.75f)])
        {
            point = shown.Min + shown.Size * new Vector2(x, y);
            var met = Host.Current.Get<Interface>().Pointer.Under(point);
            if (Belongs(met, o)) return null;
            first ??= met == null ? "nothing there takes the pointer" : $"{met.Path} covers it";
        }
        return first;
    }

    /// <summary>Whether a click on the object is answered now. A lesson may allow only one click, and not on this object.</summary>
    public static bool TakesClick(SceneObject o) =>
        Obstacle(o, out var point) == null && Host.Current.Get<Interface>().Pointer is var pointer && pointer.Takes(pointer.Under(point));

    static bool Belongs(SceneObject? met, SceneObject o)
    {
        var handler = Handler(o);
        if (met == null) return handler == null;                         // where a click meets nothing, the ground can be dragged
        return IsBelow(met, handler ?? o) || (handler == null && IsBelow(o, met));
    }

    /// <summary>Returns the object that answers a tap on this one: itself or one above it.</summary>
    public static SceneObject? Handler(SceneObject o)
    {
        for (var at = o.Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<IPointerClick>() != null || at.Object.Get<IPointerDown>() != null) return at.Object;
        }
        return null;
    }

    static bool IsBelow(SceneObject o, SceneObject top)
    {
        for (var at = o.Transform; at != null; at = at.Parent)
        {
            if (at.Object == top) return true;
        }
        return false;
    }

    static Rect Clipped(UiRect rect, Rect shown)
    {
        float alpha = 1;
        shown = CanvasDrawer.Cut(shown, rect.Around);
        for (Transform? at = rect; at != null; at = at.Parent)
        {
            if (at != rect && at is UiRect above && at.Get<Clip>() is { Enabled: true }) shown = CanvasDrawer.Cut(shown, above.Around);
            if (at.Get<CanvasGroup>() is { Enabled: true } group) alpha *= group.Alpha;
        }
        return alpha > Faint && rect.Canvas is { ActiveAndEnabled: true } ? shown : default;
    }

    static Rect InWorld(SceneObject o, Rect window)
    {
        if (Camera.Main is not { } camera) return default;
        var bounds = o.GetInChildren<Collider>()?.Bounds ?? o.GetInChildren<Model>()?.Bounds
            ?? new Bounds(o.Transform.Position, new Vector3(0.5f));
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int corner = 0; corner < 8; corner++)
        {
            var side = new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            var at = camera.ToScreen(bounds.Center + bounds.Extent * side);
            if (at.Z <= 0) return default;
            (min, max) = (Vector2.Min(min, new(at.X, at.Y)), Vector2.Max(max, new(at.X, at.Y)));
        }
        return CanvasDrawer.Cut(window, Rect.MinMax(min, max));
    }
}
