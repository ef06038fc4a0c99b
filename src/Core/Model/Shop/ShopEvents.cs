/*
 * Holds the events that tell other code about changes in the shop, and the error codes for its
 * commands.
 */
namespace Hollowmere.Models.Shop;

public static class ShopEvents
{
    /// <summary>
    /// Raised by AddSpecialOffer once the offer is in the list, so a handler can look it up by id.
    /// Offers restored in Init don't raise it.
    /// </summary>
    public readonly record struct OnSpecialOfferReceived(SpecialOfferData SpecialOffer) : IEvent;

    /// <summary>Raised before the pack's reward is granted.</summary>
    public readonly record struct OnSpecialOfferPurchased(int OfferId, int PackId) : IEvent;

    public readonly record struct OnOfferContainerBought(int OfferId) : IEvent;
}

public static class ShopErrors
{
    public const int SpecialOfferDoesNotExist = 8001;
    public const int SpecialOfferExpired = 8002;
    public const int RequiredPackWasNotPurchased = 8011;
    public const int SpecialOfferPackNoAvailableYet = 8012;
    public const int VerifiedTransactionDoesNotExist = 8021;
    public const int InvalidContainerAmount = 8030;
    public const int OrvelIdNotRegistered = 8031;
    public const int InsufficientResources = 8032;
    public const int OfferUnavailable = 8033;
}
