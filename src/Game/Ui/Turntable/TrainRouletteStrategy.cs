using Hollowmere.Models.Markets;
using Hollowmere.Models.Shop;

namespace Hollowmere.Ui;

/// <summary>What the roulette sells or gives.</summary>
public abstract class TrainRouletteStrategy;

public sealed class NoOfferStrategy : TrainRouletteStrategy;

public sealed class ContainerOfferStrategy(OfferContainerDefinition offer) : TrainRouletteStrategy
{
    public OfferContainerDefinition Offer => offer;
}

public sealed class MarketOfferStrategy(MarketOfferData offer, bool autoClaimFree) : TrainRouletteStrategy
{
    public MarketOfferData Offer => offer;
    public bool AutoClaim => autoClaimFree;
}
