namespace Engine;

/// <summary>A node of the object tree with its components. Without a scene it is a template, in which no callback runs.</summary>
public sealed class SceneObject : EngineObject
{
    readonly List<Component> _components = [];
    bool _active = true, _leaving;

    public SceneObject(string name = "Object", Transform? parent = null) : this(parent is UiRect ? new UiRect() : new Transform(), name)
    {
        if (parent == null) Host.Current.Scenes.Active.Take(this);
        else Transform.SetParent(parent, keepWorld: false);
    }

    /// <summary>Creates a node of a template.</summary>
    internal SceneObject(Transform place, string name)
    {
        Name = name;
        Transform = place;
        AddExisting(place);
    }

    public Transform Transform { get; }
    public UiRect? Rect => Transform as UiRect;
    public Scene? Scene { get; internal set; }
    public int Layer { get; set; }
    public bool ActiveInTree { get; private set; }

    /// <summary>How often the object was deactivated: a routine ends when this has changed since it began.</summary>
    internal int Deactivations { get; private set; }

    public IReadOnlyList<Component> Components => _components;

    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value) return;
            _active = value;
            Refresh();
        }
    }

    public T Add<T>() where T : Component, new() => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        AddExisting(component);
        if (ActiveInTree) component.Wake();
        return component;
    }

    internal void AddExisting(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        Changes++;
    }

    internal void Remove(Component component)
    {
        _components.Remove(component);
        Changes++;
    }

    /// <summary>
    /// Counts how often components were added or removed. While it stays the same, so do the results of a search among them.
    /// </summary>
    internal int Changes { get; private set; }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.Gone) return found;
        }
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<T>() is { } found) return found;
        }
        return null;
    }

    public T? GetInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !_active) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform)
        {
            if (child.Object.GetInChildren<T>(inactive) is { } found) return found;
        }
        return null;
    }

    /// <summary>Adds the components in the order of the tree. T may be an interface.</summary>
    public void GetAllInChildren<T>(List<T> into, bool inactive = false) where T : class
    {
        if (!inactive && !_active) return;
        foreach (var component in _components)
        {
            if (component is T found && !component.Gone) into.Add(found);
        }
        foreach (var child in Transform) child.Object.GetAllInChildren(into, inactive);
    }

    /// <summary>Wakes the object or lets it sleep if its own state, its parent or its scene has changed whether it is active.</summary>
    internal void Refresh()
    {
        bool active = _active && Scene != null && (Transform.Parent?.Object.ActiveInTree ?? true) && !_leaving;
        if (active == ActiveInTree) return;
        ActiveInTree = active;
        if (active) Wake(); else Sleep();
    }

    /// <summary>Wakes the components in their order, then the children. Callbacks may change both lists meanwhile.</summary>
    void Wake()
    {
        for (int i = 0; i < _components.Count && ActiveInTree; i++) _components[i].Wake();
        for (int i = 0; i < Transform.Count && ActiveInTree; i++) Transform[i].Object.Refresh();
    }

    void Sleep()
    {
        Deactivations++;
        for (int i = 0; i < Transform.Count; i++) Transform[i].Object.Refresh();
        for (int i = 0; i < _components.Count; i++) _components[i].Sleep();
    }

    internal void JoinScene(Scene? scene)
    {
        Scene = scene;
        foreach (var child in Transform) child.Object.JoinScene(scene);
    }

    /// <summary>Disables the whole tree first, then destroys it, children before their parents.</summary>
    internal override void Leave()
    {
        if (Gone) return;
        _leaving = true;
        Refresh();
        while (Transform.Count > 0) Transform[0].Object.Leave();
        for (int i = 0; i < _components.Count; i++) _components[i].Leave();
        base.Leave();
        Scene?.Drop(this);
        Transform.Detach();
    }

    public string Path => Transform.Parent == null ? Name : $"{Transform.Parent.Object.Path}/{Name}";
}
