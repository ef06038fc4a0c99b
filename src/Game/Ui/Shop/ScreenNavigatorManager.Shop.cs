using Hollowmere.Models;
using Hollowmere.Models.Boosts;
using Hollowmere.Ui;

namespace Hollowmere.Presentation;

/// <summary>The ways to the shops. They open over the place where the player is.</summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>To one offer.</summary>
    public void ToShop(int specialOfferId, Action? onClose) =>
        OpenShop(new(ContentCategory.Regular, ShopCategory.SpecialOffer, onClose) { SpecialOfferId = specialOfferId }, closeAll: true);

    public void ToShop(int contentCategory, int initialCategory, Action? onClose, bool closeAll = true) =>
        ToShop(contentCategory, initialCategory, 0, onClose, closeAll);

    public void ToShop(int contentCategory, int initialCategory, int eventId, Action? onClose, bool closeAll = true) =>
        OpenShop(new(contentCategory, initialCategory, onClose) { EventId = eventId }, closeAll);

    public void ToBoostShop(bool open)
    {
        CloseAllPopups();
        MoveToBoostShop();
        if (open && Context.GetModel<IBoostModel>().MarketId is { } market)
            ScheduleOnNextTick(() => Context.Popups.Open(new BoostShopParameters(market)));
    }

    void OpenShop(ShopParameters shop, bool closeAll)
    {
        if (closeAll) CloseAllPopups();
        Context.Popups.Open(shop);
    }
}
