namespace Hollowmere.Services;

/// <summary>Tells the analytics service of test groups, levels, gems and what is on the screen.</summary>
public sealed class FirebaseAnalyticsManager : IDisposable
{
    const string Gems = "gems";

    readonly Cleanup _cleanup = new();
    readonly IAnalytics _analytics;
    readonly EventAggregator _eventAggregator;

    public FirebaseAnalyticsManager(IAnalytics analytics, EventAggregator eventAggregator)
    {
        (_analytics, _eventAggregator) = (analytics, eventAggregator);
        On<GameModelContext.OnInitialized>(e =>
        {
            foreach (var (name, group) in e.Context.GetReadOnly<IAbTestModel>().AbTests) analytics.SendAbTest(name, group);
        });
        On<PlayerEvents.OnPlayerLeveledUp>(e => analytics.SendLevelUp(e.Level, null));
        On<WarehouseEvents.OnArticleChanged>(e =>
        {
            if (e is { ArticleId: Articles.Gems, Amount: > 0 }) analytics.SendEarnVirtualCurrency(Gems, e.Amount);
        });
        On<CommonEvents.OnSpendVirtualCurrency>(e =>
        {
            if (e.Price is { Id: Articles.Gems, Amount: > 0 }) analytics.SendSpendVirtualCurrency(e.Price.Amount, Gems, e.ItemName);
        });
        On<PopupEvents.OnPopupOpened>(e => SendScreenView(e.PopupId));
        On<OnScreenChangedEvent>(e =>
        {
            if (e.ToScreen != ScreenEnum.Turntable) SendScreenView($"{e.ToScreen}_{e.RegionId}");
        });
    }

    public void Dispose() => _cleanup.End();

    void SendScreenView(string name)
    {
        Log.Debug($"SendScreenView {name}", "Firebase Analytics");
        _analytics.SendScreenView(name, null);
    }

    void On<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent
    {
        _eventAggregator.Register(handler);
        _cleanup.Add(handler, () => _eventAggregator.Unregister(handler));
    }
}
