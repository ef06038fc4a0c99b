namespace Hollowmere.Presentation;

/// <summary>
/// The ways to the shops. What is won there comes to the turntable, so the player is taken there behind the shop; he is back
/// where he was when he closes it.
/// </summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>Who only glances at the shop goes nowhere.</summary>
    const float TurntableDelay = 0.5f;

    /// <summary>To one offer.</summary>
    public void ToShop(int specialOfferId, Action? onClose, bool openTurntable = true) =>
        OpenShop(
            new(ContentCategory.Regular, ShopCategory.SpecialOffer, onClose) { SpecialOfferId = specialOfferId },
            closeAll: true, openTurntable);

    public void ToShop(int contentCategory, int initialCategory, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        ToShop(contentCategory, initialCategory, 0, onClose, closeAll, openTurntable);

    public void ToShop(
        int contentCategory, int initialCategory, int eventId, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        OpenShop(new(contentCategory, initialCategory, onClose) { EventId = eventId }, closeAll, openTurntable);

    public void ToBoostShop(bool open)
    {
        CloseAllPopups();
        MoveToBoostShop();
        if (open && Context.GetModel<IBoostModel>().MarketId is { } market)
            ScheduleOnNextTick(() => Context.Popups.Open(new BoostShopParameters(market)));
    }

    void OpenShop(ShopParameters shop, bool closeAll, bool openTurntable)
    {
        if (closeAll) CloseAllPopups();
        Context.Popups.Open(shop, ComeBack());
        if (openTurntable) ScheduleOnce(LoadTurntableBehindShop, TurntableDelay);
    }

    void LoadTurntableBehindShop()
    {
        if (Context.Popups.IsVisible<ShopPopup>()) LoadTurntable();
    }
}
