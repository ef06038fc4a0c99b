using Utils.Extensions.Math;

namespace Utils.Extensions;

public static class TransformExtensions
{
    public static void CopyPositionAndRotation(this Transform transform, Transform source) =>
        GameObjectUtils.CopyPositionAndRotation(transform, source);

    public static void SetPositionX(this Transform transform, float x) => transform.Position = transform.Position.WithX(x);
    public static void SetPositionY(this Transform transform, float y) => transform.Position = transform.Position.WithY(y);
    public static void SetPositionZ(this Transform transform, float z) => transform.Position = transform.Position.WithZ(z);
    public static void SetPositionXY(this Transform transform, float x, float y) =>
        transform.Position = transform.Position with { X = x, Y = y };
    public static void SetPositionXZ(this Transform transform, float x, float z) =>
        transform.Position = transform.Position with { X = x, Z = z };
    public static void SetPositionYZ(this Transform transform, float y, float z) =>
        transform.Position = transform.Position with { Y = y, Z = z };

    public static Transform ResetPosition(this Transform transform)
    {
        transform.Position = Vector3.Zero;
        return transform;
    }

    public static Transform ResetLocalPosition(this Transform transform)
    {
        transform.LocalPosition = Vector3.Zero;
        return transform;
    }

    public static Transform ResetRotation(this Transform transform)
    {
        transform.Rotation = Quaternion.Identity;
        return transform;
    }

    public static Transform ResetLocalRotation(this Transform transform)
    {
        transform.LocalRotation = Quaternion.Identity;
        return transform;
    }

    public static Transform ResetLocalScale(this Transform transform)
    {
        transform.LocalScale = Vector3.One;
        return transform;
    }

    public static Transform Reset(this Transform transform) => transform.ResetPosition().ResetRotation().ResetLocalScale();
    public static Transform ResetLocal(this Transform transform) => transform.ResetLocalPosition().ResetLocalRotation().ResetLocalScale();

    /// <summary>The components of the type on the direct children, in their order.</summary>
    public static List<T> GetChildren<T>(this Transform transform) where T : class
    {
        var children = new List<T>();
        foreach (var child in transform)
            if (child.Get<T>() is { } found) children.Add(found);
        return children;
    }

    /// <summary>Destroys the direct children that have a component of the type, at the end of the frame.</summary>
    public static void DestroyChildren<T>(this Transform transform) where T : class
    {
        for (int i = transform.Count - 1; i >= 0; i--)
            if (transform[i].Get<T>() is not null) EngineObject.Destroy(transform[i].Object);
    }

    public static Transform Root(this Transform transform) => transform.Parent?.Root() ?? transform;

    /// <summary>Returns the names from the root down to the object, such as "/Root/Child"; for a root just its name.</summary>
    public static string Path(this Transform transform) => transform.Parent is null ? transform.Name : transform.GetPath();

    /// <summary>Runs the action on the object and all its descendants, on parents before their children.</summary>
    public static void ExecuteOnHierarchy(this Transform transform, Action<Transform> action)
    {
        action(transform);
        foreach (var child in transform) child.ExecuteOnHierarchy(action);
    }
}
