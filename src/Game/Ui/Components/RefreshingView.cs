namespace Hollowmere.Ui;

/// <summary>
/// A view that refreshes after certain events and when the language changes: only while it is enabled, and once for several events
/// together.
/// </summary>
public abstract class RefreshingView : OrvelKestraBehavior<PresentationContext>
{
    const double WatchPeriod = 0.25;

    readonly List<Action> _subscriptions = [];

    /// <summary>If set, changes of the view fade over from its previous look. Only for views with a <see cref="CanvasGroup"/>.</summary>
    [Wire] CrossFader? _beforeChange;

    DateTime _refreshAt;

    protected virtual void Refresh() { }

    /// <summary>
    /// Refreshes the view at a time of the server, also if the server's clock jumps there. Replaces the previous time; null cancels it.
    /// </summary>
    protected void RefreshAt(DateTime? time)
    {
        _refreshAt = time ?? DateTime.MaxValue;
        if (time == null) Unschedule(WatchTime);
        else Schedule(WatchTime, WatchPeriod, WatchPeriod);
    }

    /// <summary>Refreshes the view after events of this type. To be called in <see cref="Behaviour.WhenCreated"/>.</summary>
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

    /// <summary>Refreshes the view, and lets its previous look fade out if it has a <see cref="CrossFader"/> for that.</summary>
    protected void Change()
    {
        if (Get<CanvasGroup>() is { } group) _beforeChange?.Take(group);     // a part of another view is wired to that view's fader
        Refresh();
    }
}
