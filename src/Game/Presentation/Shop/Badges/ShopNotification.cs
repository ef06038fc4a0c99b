namespace Hollowmere.Presentation;

/// <summary>The names of the shops' badges.</summary>
public static class ShopNotification
{
    public const string DelayedStagedOffer = "delayed_staged_offer", JourneyOffer = "journey_offer";

    public static string EncodeShopContentCategoryNotificationId(int contentCategory) => $"shop_{contentCategory}";
    public static string EncodeShopNotificationId(ShopId shop) => $"shop_{shop.Id}_{shop.ContentCategory}";
    public static string EncodeOfferNotificationId(ShopId shop, int offerId) => $"{EncodeShopNotificationId(shop)}_{offerId}";

    /// <param name="badge">The badge of a shop or an offer, which also counts what is merely new.</param>
    public static string EncodeGiftNotificationId(string badge) => $"{Notification.ShopGift}_{badge}";

    public static string EncodeStagedOfferNotificationId(int offerId) => $"{DelayedStagedOffer}_{offerId}";
    public static string EncodeJourneyOfferNotificationId(int offerId) => $"{JourneyOffer}_{offerId}";
}
