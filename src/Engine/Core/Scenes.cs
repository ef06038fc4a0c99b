namespace Engine;

/// <summary>The scenes of the game of this thread; each is a file of content/scenes.</summary>
public static class Scenes
{
    static SceneList List => Host.Current.Scenes;

    public static Scene Active => List.Active;
    public static IReadOnlyList<Scene> All => List.All;

    /// <summary>Replaces all scenes with this one at the end of the frame.</summary>
    public static SceneRequest Load(string name) => List.Request(name, replace: true);

    /// <summary>Adds a scene to the others at the end of the frame.</summary>
    public static SceneRequest Add(string name) => List.Request(name, replace: false);

    public static void Unload(Scene scene) => List.Remove(scene);

    /// <summary>Keeps an object when other scenes are loaded.</summary>
    public static void Keep(SceneObject o) => List.Kept.Take(o);

    /// <summary>Components of a type in every scene, in the order of the trees.</summary>
    public static void GetAll<T>(List<T> into, bool inactive = false) where T : class
    {
        foreach (var scene in List.All) scene.GetAll(into, inactive);
        List.Kept.GetAll(into, inactive);
    }

    /// <summary>Returns the components of a type in every scene, in a new list. This is for code that doesn't run in every frame.</summary>
    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        GetAll(found, inactive);
        return found;
    }
}
