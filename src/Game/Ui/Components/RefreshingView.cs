using Corvane.Common.Localization;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>
/// A view that looks again when something has happened or the language has changed: once, however much it was, and only while it
/// is enabled.
/// </summary>
public abstract class RefreshingView : OrvelKestraBehavior<PresentationContext>
{
    readonly List<(Action Begin, Action End)> _subscriptions = [];

    protected virtual void Refresh() { }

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
    }
}
