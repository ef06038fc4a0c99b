using Hollowmere.Models;
using Hollowmere.Models.Boosts;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>The ways to the shops. The turntable comes up behind a shop that stays open.</summary>
public sealed partial class ScreenNavigatorManager
{
    const double TurntableDelay = 0.5;

    /// <summary>To one offer.</summary>
    public void ToShop(int specialOfferId, Action? onClose, bool openTurntable = true) => OpenShop(
        new(ContentCategory.Regular, ShopCategory.SpecialOffer, Closing(onClose)) { SpecialOfferId = specialOfferId }, true, openTurntable);

    public void ToShop(int contentCategory, int initialCategory, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        ToShop(contentCategory, initialCategory, 0, onClose, closeAll, openTurntable);

    public void ToShop(
        int contentCategory, int initialCategory, int eventId, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        OpenShop(new(contentCategory, initialCategory, Closing(onClose)) { EventId = eventId }, closeAll, openTurntable);

    public void ToBoostShop(bool open)
    {
        CloseAllPopups();
        MoveToBoostShop();
        if (open && Context.GetModel<IBoostModel>().MarketId is { } market)
            ScheduleOnNextTick(() => Context.Popups.Open(new BoostShopParameters(market)));
    }

    void OpenShop(ShopParameters shop, bool closeAll, bool openTurntable)
    {
        var back = ComeBack();
        if (openTurntable) OpenTurntableDelayed();
        if (closeAll) CloseAllPopups();
        Context.Popups.Open(shop, back);
    }

    void OpenTurntableDelayed()
    {
        if (Screens.Has(ScreenEnum.Turntable)) ScheduleOnce(LoadTurntable, TurntableDelay);
    }

    /// <summary>A shop that is closed at once leaves the player where he is.</summary>
    Action Closing(Action? onClose) => () =>
    {
        onClose?.Invoke();
        Unschedule(LoadTurntable);
    };
}
