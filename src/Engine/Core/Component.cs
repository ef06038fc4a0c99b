namespace Engine;

public abstract class Component : EngineObject
{
    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name { get => Object.Name; set => Object.Name = value; }

    public T? Get<T>() where T : class => Object.Get<T>();
    public T? GetInParents<T>() where T : class => Object.GetInParents<T>();
    public T? GetInChildren<T>(bool inactive = false) where T : class => Object.GetInChildren<T>(inactive);
    public void GetAllInChildren<T>(List<T> into, bool inactive = false) where T : class => Object.GetAllInChildren(into, inactive);

    internal void Attach(SceneObject to) => Object = to;

    /// <summary>Called when the object became active in the tree.</summary>
    internal virtual void Wake() { }

    /// <summary>Called when the object is no longer active in the tree.</summary>
    internal virtual void Sleep() { }
}
