namespace Utils.Extensions;

public static class GameObjectExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject o) where T : Component, new() => o.Get<T>() ?? o.Add<T>();
    public static Component GetOrAddComponent(this SceneObject o, Type type) => o.Find(type) ?? o.Add(type);
    public static bool HasComponent<T>(this SceneObject o) where T : class => o.Get<T>() is not null;
    public static bool HasComponent(this SceneObject o, Type type) => o.Find(type) is not null;

    public static void SetParent(this SceneObject o, SceneObject? parent, bool worldPositionStays = true) =>
        o.Transform.SetParent(parent?.Transform, worldPositionStays);

    public static List<T> GetChildren<T>(this SceneObject o) where T : class => o.Transform.GetChildren<T>();
    public static void DestroyChildren(this SceneObject o) => o.DestroyChildren<Transform>();
    public static void DestroyChildren<T>(this SceneObject o) where T : class => o.Transform.DestroyChildren<T>();
    public static SceneObject Root(this SceneObject o) => o.Transform.Root().Object;
    public static string Path(this SceneObject o) => o.Transform.Path();

    /// <summary>Whether the object belongs to a template, that is, to no scene.</summary>
    public static bool IsPrefab(this SceneObject o) => o.Scene is null;

    public static void SetLayerOnHierarchy(this SceneObject o, int layer) =>
        o.Transform.ExecuteOnHierarchy(node => node.Object.Layer = layer);

    static Component? Find(this SceneObject o, Type type)
    {
        foreach (var component in o.Components)
            if (component.Alive() && type.IsInstanceOfType(component)) return component;
        return null;
    }
}
