/*
 * Owns the list of root objects and keeps it in step with each root's own scene. Roots enter
 * detached from any parent, are told their scene, and are refreshed only then. Clear makes them
 * leave and marks the scene as unloaded.
 */
namespace Engine;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> _roots = [];

    public string Name { get; } = name;
    public bool Loaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => _roots;

    public void GetAll<T>(List<T> into, bool inactive = false) where T : class
    {
        foreach (var root in _roots) root.GetAllInChildren(into, inactive);
    }

    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Place(SceneObject root, int index)
    {
        // The index counts after the removal: moving A to 1 in A, B, C gives B, A, C. A root of
        // another scene is ignored.
        if (_roots.Remove(root)) _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }

    internal void Take(SceneObject root)
    {
        root.Transform.Detach();
        // A root that is already here isn't dropped, so it keeps its place in the order.
        if (root.Scene != this) root.Scene?.Drop(root);
        if (!_roots.Contains(root)) _roots.Add(root);
        root.JoinScene(this);
        root.Refresh();
    }

    /// <summary>Adds the objects below a container as roots. All of them are in the scene before the first one wakes.</summary>
    internal void TakeChildren(Transform container)
    {
        // Copied first, so that detaching can't disturb the indexing of the container.
        SceneObject[] roots = new SceneObject[container.Count];
        for (int i = 0; i < roots.Length; i++) roots[i] = container[i].Object;
        foreach (var root in roots)
        {
            root.Transform.Detach();
            _roots.Add(root);
            root.JoinScene(this);
        }
        foreach (var root in roots) root.Refresh();
    }

    internal void Drop(SceneObject root) => _roots.Remove(root);

    /// <summary>
    /// Relies on Leave taking the root out of the list; otherwise the loop wouldn't end.
    /// </summary>
    internal void Clear()
    {
        while (_roots.Count > 0) _roots[0].Leave();
        Loaded = false;
    }
}
