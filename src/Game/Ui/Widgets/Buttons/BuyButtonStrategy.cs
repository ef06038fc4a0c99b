namespace Hollowmere.Ui;

/// <summary>
/// Decides what a buy button shows, when it is enabled, and what must happen before its action is called. Each button has a strategy of its
/// own.
/// </summary>
public abstract class BuyButtonStrategy(PresentationContext context) : IDisposable
{
    readonly Cleanup _cleanup = new();

    protected PresentationContext Context { get; } = context;

    /// <summary>The button; null before <see cref="Init"/> and after <see cref="Dispose"/>.</summary>
    protected BuyButtonBehaviour? Button { get; private set; }

    /// <summary>Whether the button's disabled action is called if <see cref="OnButtonClick"/> reports a failure.</summary>
    public virtual bool OverrideEnabledState => false;

    public virtual void Init(BuyButtonBehaviour button) => Button = button;

    public virtual void Dispose()
    {
        _cleanup.End();
        Button = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Called on a click on the disabled button, unless the button has an action for that.</summary>
    public virtual void Refuse() { }

    /// <param name="onClick">Called with true if the button's action may be called now.</param>
    public virtual void OnButtonClick(Action<bool> onClick) => onClick(true);

    /// <summary>Listens to an event until the button gets another strategy.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);
}

/// <summary>A strategy that waits for a time of the server, and shows it.</summary>
public abstract class TimedBuyButtonStrategy(PresentationContext context) : BuyButtonStrategy(context)
{
    public override void Dispose()
    {
        Context.Scheduler?.Unschedule(UpdateState);
        base.Dispose();
    }

    /// <summary>Tells the player how long they have to wait until they can buy.</summary>
    protected void ShowAvailability(DateTime availableFrom) => Context.Notifications.Show(
        "GUI032".Translate((availableFrom - Context.ServerTime).FromNow()));

    protected abstract void UpdateState();

    /// <summary>Disables the button until a time has come, and then updates it. Returns false if the time has come already.</summary>
    protected bool IsWaitingFor(DateTime availableFrom, bool showTimer = true)
    {
        var remaining = availableFrom - Context.ServerTime;
        if (remaining <= TimeSpan.Zero) return false;
        if (showTimer) Button!.SetContent(availableFrom, null);
        Context.Scheduler!.ScheduleOnce(UpdateState, remaining);
        Button!.Disable();
        return true;
    }
}
