namespace Hollowmere.Models.Shop;

public interface IShopModel : IReadOnlyModel
{
    int Version { get; }

    /// <summary>The market of the daily offers; null when there is none.</summary>
    string? Daily { get; }

    MarketReferences Gold { get; }

    /// <summary>The player's level from which there are daily offers.</summary>
    int DailyOfferMinLevel { get; }

    /// <summary>Appends those that run and are not sold out.</summary>
    void GetAvailableSpecialOffers(List<SpecialOfferData> offers, DateTime serverTime);

    /// <summary>Appends those that the predicate accepts, or all: also the expired ones.</summary>
    void GetSpecialOffers(List<SpecialOfferData> result, Predicate<SpecialOfferData>? predicate = null);

    SpecialOfferData? GetSpecialOfferById(int offerId);
    bool IsSpecialOfferPurchased(int offerId, int packId);
    Reward ScaleRewardByPlayerRegion(Reward reward);

    /// <summary>One that waits to be claimed; null when there is none.</summary>
    VerifiedPaymentData? GetNextVerifiedPayment();

    bool IsOfferContainerAvailable(int definitionId, DateTime serverTime, bool includeOnCooldown);

    /// <summary>Zero when the player need not wait.</summary>
    TimeSpan GetContainerCooldown(OfferContainerDefinition? containerDefinition, DateTime serverTime);

    /// <summary>The smallest date for an offer without cooldown or one that was never bought.</summary>
    DateTime GetOfferContainerAvailableFrom(OfferContainerDefinition? definition);

    /// <summary>Null when there is none.</summary>
    OfferWallData? GetNextUnclaimedOfferWall();
}
