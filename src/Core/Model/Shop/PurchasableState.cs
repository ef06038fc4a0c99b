/*
 * Tells an offer's own limits from its shop's; default is OK.
 */
namespace Hollowmere.Models.Shop;

public enum PurchasableState
{
    OK = 0,
    OfferSoldOut = 1,
    OfferOnCooldown = 2,
    ShopSoldOut = 3,
    ShopOnCooldown = 4,
}
