namespace Hollowmere.Ui;

/// <summary>What a buy button shows, when it is enabled, and what must happen before it acts. Each button has its own.</summary>
public abstract class BuyButtonStrategy(PresentationContext context) : IDisposable
{
    readonly Beginnings _beginnings = new();

    protected PresentationContext Context { get; } = context;

    /// <summary>None before it begins and after its end.</summary>
    protected BuyButtonBehaviour? Button { get; private set; }

    /// <summary>Whether the result of a click, not the button's state, decides what follows.</summary>
    public virtual bool OverrideEnabledState => false;

    public virtual void Init(BuyButtonBehaviour button) => Button = button;

    public virtual void Dispose()
    {
        _beginnings.End();
        Button = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>A click on the disabled button, unless its owner answers that himself.</summary>
    public virtual void Refuse() { }

    /// <param name="onClick">Hears whether the button may act.</param>
    public virtual void OnButtonClick(Action<bool> onClick) => onClick(true);

    /// <summary>Until the button has another task.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _beginnings.Register(Context, handler);
}

/// <summary>One that waits for a time of the server, which it shows.</summary>
public abstract class TimedBuyButtonStrategy(PresentationContext context) : BuyButtonStrategy(context)
{
    public override void Dispose()
    {
        Context.Scheduler?.Unschedule(UpdateState);
        base.Dispose();
    }

    /// <summary>Says since when it can be had.</summary>
    protected void SayWhen(DateTime availableFrom) => Context.Notifications.Show(
        "GUI032".Translate((availableFrom - Context.ServerTime).FromNow()));

    protected abstract void UpdateState();

    /// <summary>False once the time has come; until then the button is disabled and looked at again.</summary>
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
