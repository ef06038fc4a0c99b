using Hollowmere.Models;
using Hollowmere.Models.Player;
using Hollowmere.Models.Session;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.Services;

/// <summary>Tells the platform's statistics of levels, gems and screens, where it has any.</summary>
public sealed class FirebaseAnalyticsManager : ManagerBase
{
    const string Gems = "gems";

    public override void Init()
    {
        var analytics = Context.Analytics;
        if (analytics is DummyAnalytics) return;
        foreach (var (name, group) in Context.GetModel<IAbTestModel>().AbTests) analytics.SendAbTest(name, group);
        Listen<PlayerEvents.OnPlayerLeveledUp>(e => analytics.SendLevelUp(e.Level, null));
        Listen<PopupEvents.OnPopupOpened>(e => analytics.SendScreenView(e.PopupId, null));
        Listen<WarehouseEvents.OnArticleChanged>(e =>
        {
            if (e is { ArticleId: Articles.Gems, Amount: > 0 }) analytics.SendEarnVirtualCurrency(Gems, e.Amount);
        });
        Listen<CommonEvents.OnSpendVirtualCurrency>(e =>
        {
            if (e.Price is { Id: Articles.Gems, Amount: > 0 }) analytics.SendSpendVirtualCurrency(e.Price.Amount, Gems, e.ItemName);
        });
        Listen<OnScreenChangedEvent>(e =>
        {
            if (e.ToScreen != ScreenEnum.Turntable) analytics.SendScreenView($"{e.ToScreen}_{e.RegionId}", null);
        });
    }
}
