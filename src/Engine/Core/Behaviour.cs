namespace Engine;

/// <summary>A component that takes part in the frame. Only the callbacks that a class overrides are ever called.</summary>
public abstract class Behaviour : Component
{
    bool _enabled = true, _created, _isBeingCreated;
    Cleanup? _untilDisabled, _untilDestroyed;

    protected Behaviour() => OverriddenCallbacks = Callbacks.Of(GetType());

    /// <summary>
    /// The callbacks that the class of this behaviour overrides. They are looked up when a template creates the first object of the class,
    /// which is before that object becomes active.
    /// </summary>
    internal Callback OverriddenCallbacks { get; }

    internal bool Started { get; set; }

    /// <summary>A new number each time the behaviour is enabled, 0 while it is disabled.</summary>
    internal long Ticket { get; private set; }

    [Wire]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (!value) Disable();
            else if (_created && Object.ActiveInTree) Enable();
        }
    }

    /// <summary>
    /// Holds what the behaviour has begun, such as listening to an event, and ends it when the behaviour is next disabled. What was begun
    /// in <see cref="WhenCreated"/> ends when the behaviour is destroyed.
    /// </summary>
    protected virtual Cleanup Cleanup => _isBeingCreated ? _untilDestroyed ??= new() : _untilDisabled ??= new();

    public bool ActiveAndEnabled => _enabled && Object.ActiveInTree && !Gone;

    /// <summary>Called once, when the object first becomes active in the tree.</summary>
    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    /// <summary>Called once, before the behaviour's first frame.</summary>
    protected internal virtual void WhenStarted() { }
    /// <summary>Called fifty times a second.</summary>
    protected internal virtual void EveryStep() { }
    protected internal virtual void EveryFrame() { }
    protected internal virtual void EveryFrameLate() { }
    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }
    protected internal virtual void WhenFocus(bool gained) { }
    protected internal virtual void WhenEntered(Collider c) { }
    protected internal virtual void WhenLeft(Collider c) { }

    /// <summary>Starts a routine. It runs at once up to its first wait, and ends when the object is deactivated or destroyed.</summary>
    protected Routine Run(IEnumerator<Wait> steps) => Host.Current.Loop.Run(this, steps);

    internal override void Wake()
    {
        if (!_created)
        {
            _created = _isBeingCreated = true;
            Host.Invoke(this, Callback.Created);
            _isBeingCreated = false;
        }
        if (_enabled && Object.ActiveInTree) Enable();
    }

    internal override void Sleep() => Disable();

    internal override void Leave()
    {
        if (Gone) return;
        Disable();
        _untilDisabled?.End();
        _untilDestroyed?.End();
        if (_created) Host.Invoke(this, Callback.Destroyed);
        base.Leave();
    }

    void Enable()
    {
        if (Ticket != 0 || Gone) return;
        Ticket = Host.Current.Loop.NextTicket();
        Host.Current.Loop.Join(this);
        Host.Invoke(this, Callback.Enabled);
    }

    void Disable()
    {
        if (Ticket == 0) return;
        Ticket = 0;
        _untilDisabled?.End();
        Host.Invoke(this, Callback.Disabled);
    }
}
