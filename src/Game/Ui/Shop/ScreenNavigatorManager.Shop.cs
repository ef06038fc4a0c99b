namespace Hollowmere.Presentation;

/// <summary>
/// Opens the shops. Containers from the shop are opened on the turntable, so its screen is loaded behind the shop. When the player closes
/// the shop, they are back where they were.
/// </summary>
public sealed partial class ScreenNavigatorManager
{
    /// <summary>
    /// How long the shop has to be open before the turntable is loaded behind it, in seconds. A short look at the shop loads nothing.
    /// </summary>
    const float TurntableDelay = 0.5f;

    /// <summary>Opens the shop at a special offer.</summary>
    public void ToShop(int specialOfferId, Action? onClose, bool openTurntable = true) =>
        OpenShop(
            new(ContentCategory.Regular, ShopCategory.SpecialOffer, onClose) { SpecialOfferId = specialOfferId },
            closeAll: true, openTurntable);

    public void ToShop(int contentCategory, int initialCategory, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        ToShop(contentCategory, initialCategory, 0, onClose, closeAll, openTurntable);

    public void ToShop(
        int contentCategory, int initialCategory, int eventId, Action? onClose, bool closeAll = true, bool openTurntable = true) =>
        OpenShop(new(contentCategory, initialCategory, onClose) { EventId = eventId }, closeAll, openTurntable);

    /// <summary>Opens the shop at its dispatchers, above the popups that are open. If one of them is free, it opens at that one.</summary>
    public void ToDispatchers(int contentCategory) =>
        OpenShop(
            new(contentCategory, ShopCategory.GetDispatcher(contentCategory), null)
                { OfferId = Context.Dispatchers.FindFree(contentCategory)?.Id ?? 0 },
            closeAll: false, openTurntable: true);

    public void ToBoostShop(bool open)
    {
        CloseAllPopups();
        AtStation(MoveToBoostShop, new());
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
