namespace Engine;

/// <summary>What code gives to a motion: the object to move, and values by name.</summary>
public sealed class FlowData(EngineObject? target = null)
{
    /// <summary>The object that the motion moves; null for the player's own.</summary>
    public EngineObject? Target { get; set; } = target;

    public Vars Vars { get; } = new();

    public object? this[string name] { get => Vars[name]; set => Vars[name] = value; }

    public T? Get<T>(string name) => Vars[name] is T value ? value : default;

    internal SceneObject? Object => Target as SceneObject ?? (Target as Component)?.Object;
}

/// <summary>Values that motions use by name: <c>$amount</c>.</summary>
public sealed class Vars
{
    readonly Dictionary<string, object?> _values = [];

    public object? this[string name] { get => _values.GetValueOrDefault(name); set => _values[name] = value; }

    public bool Has(string name) => _values.ContainsKey(name);
}
