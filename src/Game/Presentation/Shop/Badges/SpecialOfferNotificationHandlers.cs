namespace Hollowmere.Presentation;

/// <summary>
/// Sets the badges for special offers of the shop's first tab that the player has not been shown, or that have a gift to be taken now.
/// </summary>
public sealed class SpecialOfferNotificationHandler : ShopNotificationsHandler
{
    static readonly ShopId OfferShop = new(ShopCategory.SpecialOffer, ContentCategory.Regular, null);

    public IEnumerable<int> GetOffers()
    {
        var offers = Context.Shop.GetSpecialOffers(offer =>
            offer.IsGeneral() && !HasCome(offer.ExpiresAt) && (!offer.Presented || HasGift(offer)));
        Context.GameNotifications.Set(Notification.SpecialOffer, offers.Count);
        return offers.Select(static offer => offer.Definition.Id);
    }

    protected override void OnInit()
    {
        UpdateOn<ShopEvents.OnSpecialOfferReceived>();
        UpdateOn<ShopEvents.OnSpecialOfferPurchased>();
    }

    protected override void Recalculate()
    {
        SetFree(Context.Shop.GetSpecialOffers(offer => offer.IsGeneral() && HasGift(offer))
            .Select(static offer => (OfferShop, offer.Definition.Id)));
        Notifications.RecalculateShop(OfferShop);
    }
}

/// <summary>Sets the badges for offers in several stages whose next stage can be bought after its delay.</summary>
public sealed class StagedNotificationsHandler : ShopNotificationsHandler
{
    protected override void OnInit()
    {
        UpdateOn<ShopEvents.OnSpecialOfferReceived>();
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(e => RemoveSeenKey(ShopNotification.EncodeStagedOfferNotificationId(e.OfferId)));
        UpdateOn<ShopEvents.OnSpecialOfferPurchased>();
    }

    protected override void Recalculate() => Notifications.SetBadges(ShopNotification.DelayedStagedOffer,
        from offer in Context.Shop.GetSpecialOffers(static offer => SpecialOfferShopElement.IsStaged(offer.Definition))
        where !string.IsNullOrEmpty(offer.Definition.HudSpriteId) && offer.GetNextPack() is { } pack
            && HasCome(offer.GetPurchasableAt(pack))
        select ShopNotification.EncodeStagedOfferNotificationId(offer.Definition.Id));
}

/// <summary>
/// Sets the badges for journeys that the player has not opened, or that have a gift to be taken now: offers whose packs lead step by step to
/// a prize.
/// </summary>
public sealed class JourneyNotificationsHandler : ShopNotificationsHandler
{
    /// <summary>Remembers that the player has opened a journey.</summary>
    public void MarkSeen(int offerId)
    {
        var seen = LoadSeen();
        if (seen.Contains(offerId)) return;
        Context.Storage.Save(StorageKeys.HasSeenJourneyOffer, seen.Append(offerId).ToList());
        Recalculate();
    }

    protected override void OnInit()
    {
        var running = LoadSeen().FindAll(id => Context.GetModel<IShopModel>().GetSpecialOfferById(id)?.ExpiresAt > Context.ServerTime);
        Context.Storage.Save(StorageKeys.HasSeenJourneyOffer, running);
        UpdateOn<ShopEvents.OnSpecialOfferReceived>();
        UpdateOn<ShopEvents.OnSpecialOfferPurchased>();
    }

    protected override void Recalculate()
    {
        var seen = LoadSeen();
        Notifications.SetBadges(
            ShopNotification.JourneyOffer,
            Context.Shop.GetSpecialOffers(offer =>
                offer.IsJourney && !HasCome(offer.ExpiresAt) && (!seen.Contains(offer.Definition.Id) || HasGift(offer)))
                .Select(static offer => ShopNotification.EncodeJourneyOfferNotificationId(offer.Definition.Id)));
    }

    List<int> LoadSeen() => Context.Storage.Load<List<int>>(StorageKeys.HasSeenJourneyOffer, []);
}
