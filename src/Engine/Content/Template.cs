namespace Engine;

/// <summary>A file read into an object tree without a scene, in which no callback runs.</summary>
sealed class Template(string name)
{
    public string Name { get; } = name;

    /// <summary>Known as soon as the objects stand; references between templates may go in circles.</summary>
    public SceneObject? Root { get; set; }

    /// <summary>Where children given at the point of use go; the root when the file does not say.</summary>
    public SceneObject? Slot { get; set; }

    public Dictionary<string, SceneObject> Objects { get; } = [];
    public Dictionary<string, Exposure> Attributes { get; } = [];
    public Dictionary<SceneObject, Placement> Places { get; } = [];
}
