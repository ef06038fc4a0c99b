namespace Corvane.Common.Utils;

public static partial class GameObjectUtils
{
    /// <summary>Creates a copy below the parent with a local scale of 1.</summary>
    public static T InstantiatePrefab<T>(Transform parent, T prefab) where T : Component
    {
        var copy = EngineObject.Clone(prefab, parent);
        copy.Transform.LocalScale = Vector3.One;
        return copy;
    }

    public static void GetDirectChildren(Component component, List<Transform> children)
    {
        foreach (var child in component.Transform) children.Add(child);
    }

    /// <summary>The components of the type on the direct children, in their order.</summary>
    public static void GetDirectChildren<T>(Component component, List<T> children) where T : Component
    {
        foreach (var child in component.Transform)
            if (child.Get<T>() is { } found) children.Add(found);
    }

    public static void CopyPositionAndRotation(Transform transform, Transform source)
    {
        transform.Position = source.Position;
        transform.Rotation = source.Rotation;
    }
}
