namespace Engine;

/// <summary>A component that takes part in the frame. Only the callbacks that a class overrides are ever called.</summary>
public abstract class Behaviour : Component
{
    bool _enabled = true, _created, _isBeingCreated;
    Beginnings? _untilDisabled, _untilDestroyed;

    protected Behaviour() => Heeds = Callbacks.Of(GetType());

    /// <summary>The callbacks that its class has. Looked up with the first of them that a template names, not when it wakes.</summary>
    internal Callback Heeds { get; }

    internal bool Started { get; set; }

    /// <summary>New with every enabling, 0 while the behaviour rests.</summary>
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

    /// <summary>What begins now ends when the behaviour is next disabled, and what begins in <see cref="WhenCreated"/> with itself.</summary>
    protected virtual Beginnings Beginnings => _isBeingCreated ? _untilDestroyed ??= new() : _untilDisabled ??= new();

    public bool ActiveAndEnabled => _enabled && Object.ActiveInTree && !Gone;

    /// <summary>Once, when the object first becomes active in the tree.</summary>
    protected internal virtual void WhenCreated() { }
    protected internal virtual void WhenEnabled() { }
    /// <summary>Once, before the first frame.</summary>
    protected internal virtual void WhenStarted() { }
    /// <summary>Fifty times a second.</summary>
    protected internal virtual void EveryStep() { }
    protected internal virtual void EveryFrame() { }
    protected internal virtual void EveryFrameLate() { }
    protected internal virtual void WhenDisabled() { }
    protected internal virtual void WhenDestroyed() { }
    protected internal virtual void WhenFocus(bool gained) { }
    protected internal virtual void WhenEntered(Collider c) { }
    protected internal virtual void WhenLeft(Collider c) { }

    /// <summary>Runs at once up to the first wait; ends when the object is deactivated or destroyed.</summary>
    protected Routine Run(IEnumerator<Wait> steps) => Host.Current.Loop.Run(this, steps);

    internal override void Wake()
    {
        if (!_created)
        {
            _created = _isBeingCreated = true;
            Host.Guard(this, Callback.Created);
            _isBeingCreated = false;
        }
        if (_enabled && Object.ActiveInTree) Enable();
    }

    internal override void Rest() => Disable();

    internal override void Leave()
    {
        if (Gone) return;
        Disable();
        _untilDisabled?.End();
        _untilDestroyed?.End();
        if (_created) Host.Guard(this, Callback.Destroyed);
        base.Leave();
    }

    void Enable()
    {
        if (Ticket != 0 || Gone) return;
        Ticket = Host.Current.Loop.NextTicket();
        Host.Current.Loop.Join(this);
        Host.Guard(this, Callback.Enabled);
    }

    void Disable()
    {
        if (Ticket == 0) return;
        Ticket = 0;
        _untilDisabled?.End();
        Host.Guard(this, Callback.Disabled);
    }
}
