/*
 * Makes scene objects findable by id and tells whether an object has changed since a snapshot.
 * Both tagging components hand their pairs of id and object to AutomationInternal when created and
 * take them out when destroyed; Automation searches there. AutomationReference also owns a
 * StateCapture of its object, first filled when it starts. A caller captures, acts, then checks,
 * and must capture again before the next check.
 */
using System.Reflection;

namespace Hollowmere.DevTools;

/// <summary>Tags its object for <see cref="Automation"/>.</summary>
public sealed class AutomationReference : Behaviour
{
    [Wire] string _id = "";

    StateCapture? _stateCapture;

    public string Id
    {
        get => _id;
        set
        {
            // The old pair must go before _id is overwritten, or the object would stay findable
            // under its former id. Register ignores an empty id, so setting one only removes the
            // tag.
            Registry.UnRegister(_id, Object);
            Registry.Register(_id = value, Object);
        }
    }

    /// <summary>When the object was last enabled, by the game's clock.</summary>
    public double ActivationTime { get; private set; }

    static AutomationInternal Registry => Host.Current.Get<AutomationInternal>();

    public void CaptureCurrentState() => (_stateCapture ??= new(Object)).CaptureCurrentState();

    /// <summary>Whether anything has changed since the last capture. A capture can only be compared once.</summary>
    public bool CheckStateChanges() => _stateCapture?.CheckStateChanges() ?? true;

    protected override void WhenCreated() => Registry.Register(_id, Object);
    protected override void WhenEnabled() => ActivationTime = Clock.Now;
    protected override void WhenStarted() => CaptureCurrentState();
    protected override void WhenDestroyed() => Registry.UnRegister(_id, Object);
}

/// <summary>Tags several objects from one place.</summary>
public sealed class AutomationReferenceGroup : Behaviour
{
    [Wire] List<Reference> _references = [];

    public IEnumerable<Reference> References => _references;

    /// <summary>
    /// Targets get no AutomationReference from the group: they can be looked up by id, but
    /// Automation.GetIdOf returns null for a target without a reference of its own.
    /// </summary>
    protected override void WhenCreated() =>
        _references.ForEach(static one => Host.Current.Get<AutomationInternal>().Register(one.Id, one.Target));
    protected override void WhenDestroyed() =>
        _references.ForEach(static one => Host.Current.Get<AutomationInternal>().UnRegister(one.Id, one.Target));

    [Wire]
    public sealed class Reference
    {
        public string Id { get; private set; } = "";
        public SceneObject Target { get; private set; } = null!;
    }
}

/// <summary>
/// The fields of an object's components at one moment, and how its buttons look, to tell whether a click has done anything.
/// </summary>
sealed class StateCapture(SceneObject target)
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly PropertyInfo SelectionState = typeof(Selectable).GetProperty("State", Declared)!;

    Dictionary<string, object?> _previousState = [];

    public void CaptureCurrentState() => _previousState = Read();

    public bool CheckStateChanges()
    {
        var now = Read();
        // Read returns at least the active flag, so a second check without a new capture compares
        // it with an empty dictionary and reports a change. Equals sees a list field change when
        // it holds another list, not when the same list gains an item.
        bool hasChanged = now.Count != _previousState.Count
            || now.Any(one => !_previousState.TryGetValue(one.Key, out object? before) || !Equals(before, one.Value));
        _previousState = [];
        return hasChanged;
    }

    Dictionary<string, object?> Read()
    {
        var state = new Dictionary<string, object?> { ["GameObject.activeSelf"] = target.Active };
        foreach (var component in target.Components)
        {
            if (component is Animator or AutomationReference) continue;
            if (component is Selectable) state[$"{component.GetType().Name}.currentSelectionState"] = SelectionState.GetValue(component);
            // DeclaredOnly yields the fields of one type alone, so the walk through BaseType is
            // needed to reach private fields of base classes.
            for (var type = component.GetType(); type != null; type = type.BaseType)
                foreach (var field in type.GetFields(Declared)) state[$"{type.Name}.{field.Name}"] = field.GetValue(component);
        }
        return state;
    }
}
