namespace Hollowmere.Ui;

/// <summary>
/// A view that looks again when something has happened or the language has changed: once, however much it was, and only while it
/// is enabled.
/// </summary>
public abstract class RefreshingView : OrvelKestraBehavior<PresentationContext>
{
    const double WatchPeriod = 0.25;

    readonly List<(Action Begin, Action End)> _subscriptions = [];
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
            if (when?.Invoke(e) != false) ScheduleOnNextTick(Refresh);
        }
        EventHandler<TEvent> handler = OnEvent;
        _subscriptions.Add((() => RegisterEvent(handler), () => UnregisterEvent(handler)));
    }

    protected override void WhenEnabled()
    {
        foreach (var (begin, _) in _subscriptions) begin();
        LocalizationProvider.RegisterLanguageChangedEvent(Refresh);
        Refresh();
    }

    protected override void WhenDisabled()
    {
        foreach (var (_, end) in _subscriptions) end();
        LocalizationProvider.UnregisterLanguageChangedEvent(Refresh);
        Unschedule(Refresh);
        Unschedule(WatchTime);
    }

    void WatchTime()
    {
        if (Context.ServerTime < _refreshAt) return;
        Unschedule(WatchTime);
        Refresh();
    }
}
