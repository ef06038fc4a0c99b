using Common = Corvane.Common.Utils.ComponentExtensions;

namespace Utils.Extensions;

public static class ComponentExtensions
{
    /// <summary>Not an extension method, because calls would be ambiguous with the one in <see cref="Corvane.Common.Utils"/>.</summary>
    public static void SetActive(Component component, bool value) => Common.SetActive(component, value);

    public static T GetOrAddComponent<T>(this Component component) where T : Component, new() => component.Object.GetOrAddComponent<T>();
    public static Component GetOrAddComponent(this Component component, Type type) => component.Object.GetOrAddComponent(type);
    public static bool HasComponent<T>(this Component component) where T : class => component.Object.HasComponent<T>();
    public static bool HasComponent(this Component component, Type type) => component.Object.HasComponent(type);
}

public static class BehaviourExtensions
{
    public static void Enable(this Behaviour behaviour) => behaviour.Enabled = true;
    public static void Disable(this Behaviour behaviour) => behaviour.Enabled = false;
    public static bool IsPrefab(this Behaviour behaviour) => behaviour.Object.IsPrefab();
}
