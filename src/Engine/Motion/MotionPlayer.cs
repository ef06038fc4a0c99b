namespace Engine;

/// <summary>Plays motions: those of a file of content/motions, and those written inside the player's element.</summary>
public abstract class MotionPlayer : Behaviour
{
    [Wire] List<Motion> _on = [];

    /// <summary>A file of content/motions.</summary>
    [Wire]
    public MotionSet? Use { get; set; }

    /// <summary>Values that motions use by name: <c>$amount</c>.</summary>
    public Vars Vars { get; } = new();

    /// <summary>Returns the motion of a name. Those written inside the player's element take precedence over those of the file.</summary>
    internal Motion? Known(string name) => _on.Find(motion => motion.Name == name) ?? Use?.Find(name);

    internal IEnumerable<Motion> All => Use == null ? _on : _on.Concat(Use.On);

    /// <summary>
    /// Finds the nearest object of a name: first below the given object, then below the player and on from there up the tree.
    /// </summary>
    internal virtual SceneObject? Find(string name, SceneObject from)
    {
        var found = from == Object ? null : Below(from.Transform, name.TrimStart('#'));
        found ??= Nearest(name);
        if (found == null) Host.Problem($"{Object.Path}: a motion looks for '{name}', and there is no such object.", null);
        return found;
    }

    internal SceneObject? Nearest(string name)
    {
        name = name.TrimStart('#');
        if (name == ".") return Object;
        SceneObject? found = null;
        for (var at = Transform; at != null && found == null; at = at.Parent) found = Below(at, name);
        return found;
    }

    /// <summary>Finds the object of that name that is the least deep; <c>A/B</c> is B below A.</summary>
    internal static SceneObject? Below(Transform from, string way)
    {
        int slash = way.IndexOf('/');
        string name = slash < 0 ? way : way[..slash];
        using var loan = ListPool<Transform>.Get(out var open);
        open.Add(from);
        for (int i = 0; i < open.Count; i++)
        {
            foreach (var child in open[i])
            {
                if (child.Object.Gone) continue;
                if (child.Name == name) return slash < 0 ? child.Object : Below(child, way[(slash + 1)..]);
                open.Add(child);
            }
        }
        return null;
    }

    /// <summary>Called when a motion that this player started has come to its end.</summary>
    internal virtual void Ended(MotionRun run) { }

    /// <summary>Tells the listeners of this player that an event has happened.</summary>
    internal virtual void Raise(string name) { }
}
