namespace Corvane.Common.Utils;

public static partial class TransformExtensions
{
    public static Transform? GetChildByName(this Transform transform, string name)
    {
        foreach (var child in transform)
            if (child.Name == name) return child;
        return null;
    }

    /// <summary>Checks only the flag of the child itself, not those of its parents. Returns -1 if no child is active.</summary>
    public static int GetFirstActiveChildIndex(this Transform transform)
    {
        for (int i = 0; i < transform.Count; i++)
            if (transform[i].Object.Active) return i;
        return -1;
    }

    /// <summary>Adds all descendants of the object to the list, each one before its own children.</summary>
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

    /// <summary>Returns the names from the root down to the object, such as "/Root/Child".</summary>
    public static string GetPath(this Transform transform) => $"/{transform.Object.Path}";

    /// <summary>Returns "/Name" for a direct child, but the full path for a deeper descendant.</summary>
    public static string GetRelativePath(this Transform transform, Transform parent) =>
        transform.Parent == parent ? $"/{transform.Name}" : transform.GetPath();

    /// <summary>Finds the object with the name that is nearest to the parent, which may be the parent itself.</summary>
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

    /// <summary>Finds the first descendant with the name, depth first.</summary>
    public static Transform? DeepFindAlt(this Transform parent, string name)
    {
        foreach (var child in parent)
            if ((child.Name == name ? child : child.DeepFindAlt(name)) is { } found) return found;
        return null;
    }

    /// <summary>Destroys all children at the end of the frame.</summary>
    public static void DestroyChildren(this Transform parent)
    {
        foreach (var child in parent) EngineObject.Destroy(child.Object);
    }

    /// <summary>Returns the bounds of all enabled models on the object and its descendants, or empty bounds if there are none.</summary>
    public static Bounds GetBounds(this Transform transform)
    {
        var models = new List<Model>();
        transform.GetAllInChildren(models);
        Bounds? all = null;
        foreach (var model in models)
            if (model.Enabled) all = all?.Including(model.Bounds) ?? model.Bounds;
        return all ?? default;
    }

    /// <summary>Returns the anchored position at which the center of <paramref name="to"/> is that of <paramref name="from"/>.</summary>
    public static Vector2 FromToRectTransform(UiRect from, UiRect to)
    {
        var middle = to.ToLocal(from.ToWorld(new(from.Rect.Center, 0)));
        return to.AnchoredPosition + middle.AsVector2() - to.Rect.Center;
    }
}
