namespace Engine;

/// <summary>A set of root objects that come and go together.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> _roots = [];

    public string Name { get; } = name;
    public bool Loaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => _roots;

    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Take(SceneObject root)
    {
        if (!_roots.Contains(root)) _roots.Add(root);
        root.JoinScene(this);
        root.Refresh();
    }

    internal void Drop(SceneObject root) => _roots.Remove(root);

    internal void Clear()
    {
        for (int i = _roots.Count - 1; i >= 0; i = Math.Min(i, _roots.Count) - 1) _roots[i].Leave();
    }
}

/// <summary>The scenes of the game of this thread; each is a file of content/scenes.</summary>
public static partial class Scenes
{
    public static Scene Active => Host.Current.Scenes.Active;

    /// <summary>The object survives the loading of other scenes.</summary>
    public static void Keep(SceneObject o) => Host.Current.Scenes.Kept.Take(o);
}

public sealed class SceneList
{
    readonly List<Scene> _scenes = [];

    public SceneList() => _scenes.Add(Active);

    public Scene Active { get; internal set; } = new("");
    internal Scene Kept { get; } = new("kept");
    public IReadOnlyList<Scene> All => _scenes;

    internal void Add(Scene scene) => _scenes.Add(scene);

    internal void Remove(Scene scene)
    {
        scene.Clear();
        scene.Loaded = false;
        _scenes.Remove(scene);
    }

    internal void Clear()
    {
        foreach (var scene in _scenes) scene.Clear();
        Kept.Clear();
    }
}
