namespace Engine;

/// <summary>A file read into an object tree without a scene, in which no callback runs.</summary>
sealed class Template(string name)
{
    public string Name { get; } = name;

    /// <summary>
    /// Set as soon as the objects exist, before their references are resolved: templates may refer to each other in circles.
    /// </summary>
    public SceneObject? Root { get; set; }

    /// <summary>The object that gets the children written where the template is used; the root when the file names none.</summary>
    public SceneObject? Slot { get; set; }

    public Dictionary<string, SceneObject> Objects { get; } = [];
    public Dictionary<string, Exposure> Attributes { get; } = [];
    public Dictionary<SceneObject, Placement> Places { get; } = [];
}
