namespace Hollowmere.Ui;

/// <summary>
/// A view that looks again when something has happened or the language has changed: once, however much it was, and only while it
/// is enabled.
/// </summary>
public abstract class RefreshingView : OrvelKestraBehavior<PresentationContext>
{
    const double WatchPeriod = 0.25;

    readonly List<Action> _subscriptions = [];

    /// <summary>In a view with a group: what happens before the player's eyes fades over.</summary>
    [Wire] LastLook? _beforeChange;

    DateTime _refreshAt;

    protected virtual void Refresh() { }

    /// <summary>At a time of the server, also when its clock leaps there; in place of the time that was named before.</summary>
    protected void RefreshAt(DateTime? time)
    {
        _refreshAt = time ?? DateTime.MaxValue;
        if (time == null) Unschedule(WatchTime);
        else Schedule(WatchTime, WatchPeriod, WatchPeriod);
    }

    /// <summary>For <see cref="Behaviour.WhenCreated"/>.</summary>
    protected void RefreshOn<TEvent>(Predicate<TEvent>? when = null) where TEvent : IEvent
    {
        void OnEvent(TEvent e)
        {
            if (when?.Invoke(e) != false) ScheduleOnNextTick(Change);
        }
        EventHandler<TEvent> handler = OnEvent;
        _subscriptions.Add(() => RegisterEvent(handler));
    }

    protected override void WhenEnabled()
    {
        foreach (var subscribe in _subscriptions) subscribe();
        LocalizationProvider.RegisterLanguageChangedEvent(Refresh);
        Refresh();
    }

    protected override void WhenDisabled() => LocalizationProvider.UnregisterLanguageChangedEvent(Refresh);

    void WatchTime()
    {
        if (Context.ServerTime < _refreshAt) return;
        Unschedule(WatchTime);
        Change();
    }

    void Change()
    {
        _beforeChange?.Take(Get<CanvasGroup>()!);
        Refresh();
    }
}
