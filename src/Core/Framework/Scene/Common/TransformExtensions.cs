namespace Corvane.Common.Utils;

public static partial class TransformExtensions
{
    public static Transform? GetChildByName(this Transform transform, string name)
    {
        foreach (var child in transform)
            if (child.Name == name) return child;
        return null;
    }

    /// <summary>By its own flag, whatever is above it; -1 when all are hidden.</summary>
    public static int GetFirstActiveChildIndex(this Transform transform)
    {
        for (int i = 0; i < transform.Count; i++)
            if (transform[i].Object.Active) return i;
        return -1;
    }

    /// <summary>Adds everything below, each child before its own children.</summary>
    public static void GetAllChildren(this Transform transform, List<Transform> children)
    {
        foreach (var child in transform)
        {
            children.Add(child);
            child.GetAllChildren(children);
        }
    }

    public static void GetAllChildrenPaths(this Transform transform, List<string> childrenPaths, string path)
    {
        foreach (var child in transform)
        {
            string childPath = path + child.Name;
            childrenPaths.Add(childPath);
            child.GetAllChildrenPaths(childrenPaths, $"{childPath}/");
        }
    }

    /// <summary>"/Root/Child"</summary>
    public static string GetPath(this Transform transform) => $"/{transform.Object.Path}";

    /// <summary>Short only for a direct child; the whole path for what lies deeper.</summary>
    public static string GetRelativePath(this Transform transform, Transform parent) =>
        transform.Parent == parent ? $"/{transform.Name}" : transform.GetPath();

    /// <summary>The one nearest to the top, which may be the parent itself.</summary>
    public static Transform? DeepFind(this Transform parent, string name)
    {
        var waiting = new Queue<Transform>([parent]);
        while (waiting.TryDequeue(out var next))
        {
            if (next.Name == name) return next;
            foreach (var child in next) waiting.Enqueue(child);
        }
        return null;
    }

    /// <summary>The first below the parent, branch after branch.</summary>
    public static Transform? DeepFindAlt(this Transform parent, string name)
    {
        foreach (var child in parent)
            if ((child.Name == name ? child : child.DeepFindAlt(name)) is { } found) return found;
        return null;
    }

    /// <summary>They leave at the end of the frame.</summary>
    public static void DestroyChildren(this Transform parent)
    {
        foreach (var child in parent) EngineObject.Destroy(child.Object);
    }

    /// <summary>Around all that is drawn at and below it; nothing when that is nothing.</summary>
    public static Bounds GetBounds(this Transform transform)
    {
        var models = new List<Model>();
        transform.GetAllInChildren(models);
        Bounds? all = null;
        foreach (var model in models)
            if (model.Enabled) all = all?.Including(model.Bounds) ?? model.Bounds;
        return all ?? default;
    }

    /// <summary>Where one rectangle must stand to have its middle over the middle of another.</summary>
    public static Vector2 FromToRectTransform(UiRect from, UiRect to)
    {
        var middle = to.ToLocal(from.ToWorld(new(from.Rect.Center, 0)));
        return to.AnchoredPosition + middle.AsVector2() - to.Rect.Center;
    }
}
