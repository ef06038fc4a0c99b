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
            Registry.UnRegister(_id, Object);
            Registry.Register(_id = value, Object);
        }
    }

    /// <summary>When it was last enabled, by the game's clock.</summary>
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

/// <summary>The fields of an object's components at one moment, to tell whether a click has done anything.</summary>
sealed class StateCapture(SceneObject target)
{
    const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    List<object?> _previousState = [];

    public void CaptureCurrentState() => _previousState = Read();

    public bool CheckStateChanges()
    {
        bool hasChanged = !Read().SequenceEqual(_previousState);
        _previousState = [];
        return hasChanged;
    }

    List<object?> Read() =>
    [
        target.Active,
        .. from component in target.Components
           where component is not (Animator or AutomationReference)
           from member in component.GetType().GetFields(Fields)
           select member.GetValue(component),
    ];
}
