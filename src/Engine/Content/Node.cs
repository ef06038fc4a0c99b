namespace Engine;

/// <summary>
/// An object in a content file, with the names by which the file can refer to its parts. Of a used template,
/// these are only the parts that it exposes.
/// </summary>
sealed class Node(string name, SceneObject o, Node? parent)
{
    public string Name { get; } = name;
    public SceneObject Object { get; } = o;
    public Node? Parent { get; } = parent;
    public List<Node> Children { get; } = [];

    /// <summary>The object that gets the children written at this node.</summary>
    public SceneObject Slot { get; set; } = o;

    /// <summary>The attributes that set something inside the used template.</summary>
    public Dictionary<string, Exposure> Exposed { get; } = [];

    public Node Add(string name, SceneObject o)
    {
        var child = new Node(name, o, this);
        Children.Add(child);
        return child;
    }

    /// <summary>
    /// Finds the nearest object of this name that is or has the type: first below this node, the least deep first, then below its parent,
    /// and so on up to the root, which comes last. Returns several when they are equally near.
    /// </summary>
    public List<Node> Nearest(string name, Type type)
    {
        for (var from = this; from != null; from = from.Parent)
        {
            if (from.Below(name, type) is { Count: > 0 } found) return found;
            if (from.Parent == null && from.Fits(name, type)) return [from];
        }
        return [];
    }

    public List<Node> Below(string name, Type type)
    {
        for (var level = Children; level.Count > 0; level = [.. level.SelectMany(node => node.Children)])
        {
            var found = level.FindAll(node => node.Fits(name, type));
            if (found.Count > 0) return [.. found.DistinctBy(node => node.Object)];
        }
        return [];
    }

    bool Fits(string name, Type type) => Name == name && Part(Object, type) != null;

    /// <summary>Returns the object itself if it is of this type, or else its component of the type.</summary>
    public static object? Part(SceneObject o, Type type) =>
        type.IsInstanceOfType(o) ? o : o.Components.FirstOrDefault(component => type.IsInstanceOfType(component));
}

/// <summary>An attribute that a template passes on to something inside it.</summary>
/// <param name="Adds">A component that the object gets only when somebody uses the attribute.</param>
sealed record Exposure(SceneObject Object, Component? Component, string Attribute, Type? Adds = null);
