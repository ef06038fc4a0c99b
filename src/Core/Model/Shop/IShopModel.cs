namespace Hollowmere.Models.Shop;

public interface IShopModel : IReadOnlyModel
{
    int Version { get; }

    /// <summary>The market of the daily offers; null when there is none.</summary>
    string? Daily { get; }

    MarketReferences Gold { get; }

    /// <summary>The player's level from which there are daily offers.</summary>
    int DailyOfferMinLevel { get; }

    /// <summary>Appends the special offers that are running, not sold out and of use to the player.</summary>
    void GetAvailableSpecialOffers(List<SpecialOfferData> offers, DateTime serverTime);

    /// <summary>Appends the special offers that the predicate accepts, or all. Expired ones are included.</summary>
    void GetSpecialOffers(List<SpecialOfferData> result, Predicate<SpecialOfferData>? predicate = null);

    SpecialOfferData? GetSpecialOfferById(int offerId);
    bool IsSpecialOfferPurchased(int offerId, int packId);
    Reward ScaleRewardByPlayerRegion(Reward reward);

    /// <summary>Returns a payment that is waiting to be claimed; null if there is none.</summary>
    VerifiedPaymentData? GetNextVerifiedPayment();

    bool IsOfferContainerAvailable(int definitionId, DateTime serverTime, bool includeOnCooldown);

    /// <summary>Zero when the player need not wait.</summary>
    TimeSpan GetContainerCooldown(OfferContainerDefinition? containerDefinition, DateTime serverTime);

    /// <summary>Returns when an offer can be bought again; DateTime.MinValue if it has no cooldown or was never bought.</summary>
    DateTime GetOfferContainerAvailableFrom(OfferContainerDefinition? definition);

    /// <summary>Returns an unclaimed reward of the offer wall; null if there is none.</summary>
    OfferWallData? GetNextUnclaimedOfferWall();
}
