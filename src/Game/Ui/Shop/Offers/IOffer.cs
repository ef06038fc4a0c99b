namespace Hollowmere.Ui;

/// <summary>Something that a card of the shop sells: gems, a container, an offer of a market.</summary>
public interface IOffer
{
    const int Unlimited = -1;

    event Action? OnPurchased;

    int Id { get; }
    string? NameLocaKey { get; }

    /// <summary>Offers with a higher priority stand before others.</summary>
    int Priority { get; }

    int LevelFrom => 0;

    /// <summary>How many are left; negative without a limit.</summary>
    int AvailableCount => Unlimited;

    /// <summary>Whether the player has the reward already, and a second one would be of no use.</summary>
    bool IsOwned => false;

    /// <summary>Whether the offer is already paid for, and the player can take it instead of the others beside it.</summary>
    bool IsChoice => false;

    /// <summary>The name by which the card's template is chosen.</summary>
    string? ShopElement => null;

    /// <summary>The possible prices, one of which has to be paid.</summary>
    IReadOnlyList<Price> Prices { get; }

    Reward Reward { get; }
    DateTime AvailableFrom { get; }
    DateTime AvailableTo { get; }
    int VideoRewardId => 0;
    DateTime NextVideoAt => DateTime.MinValue;

    /// <summary>Seconds after a purchase until the offer can be bought again.</summary>
    int Cooldown => 0;

    DateTime LastPurchasedAt => DateTime.MinValue;
    string? SpriteId { get; }
    string? BackgroundSpriteId => null;
    Color BackgroundColor { get; }
    OfferPresentationDefinition? PresentationDefinition { get; }

    /// <summary>When the offer can be bought, after its beginning and its cooldown.</summary>
    sealed DateTime PurchasableAt => LastPurchasedAt.AddSeconds(Cooldown) is var end && end > AvailableFrom ? end : AvailableFrom;

    /// <summary>Returns whether the shop that sells the offer can sell anything now, or why it can't.</summary>
    PurchasableState IsPurchasable(DateTime time) => PurchasableState.OK;

    /// <summary>Whether the player can buy another slot in the shop that sells the offer.</summary>
    bool IsSlotForSale => false;

    void OnPurchaseConfirmed(int priceIndex, DateTime purchasedAt) { }
    void OnShowRoulette() { }
    void ShowPreview() { }
}

public static class OfferHelper
{
    /// <summary>
    /// Whether the offer is a single container or reward pool. That is bought in the roulette, which shows what may be in it.
    /// </summary>
    public static bool ShouldShowExtendedButton(IOffer offer) =>
        offer.Reward is [{ Id: ItemCategory.Container or ItemCategory.RewardPool }];

    /// <summary>Whether the offer is on sale, regardless of its price and its cooldown.</summary>
    public static bool IsOnSale(this IOffer offer, PresentationContext context) =>
        offer.AvailableCount != 0 && offer.AvailableTo >= context.ServerTime && context.GetModel<IPlayerModel>().Level >= offer.LevelFrom
        && offer.IsPurchasable(context.ServerTime) == PurchasableState.OK;

    /// <summary>
    /// Tells the player why the offer can't be bought, unless it is because of the price. Returns whether there is another reason.
    /// </summary>
    public static bool ExplainRefusal(this IOffer offer, PresentationContext context)
    {
        var now = context.ServerTime;
        string? reason = offer.IsPurchasable(now) switch
        {
            _ when context.GetModel<IPlayerModel>().Level < offer.LevelFrom => "GUI078".Translate(offer.LevelFrom),
            _ when offer.PurchasableAt > now =>
                "GUI032".Translate((offer.PurchasableAt - now).FromNow()),
            PurchasableState.ShopSoldOut => "shop.limit_reached".Translate(),
            PurchasableState.ShopOnCooldown => (offer.IsSlotForSale ? "shop.slots_taken_one_more" : "shop.slots_taken").Translate(),
            _ => offer.IsOnSale(context) ? null : (offer.IsOwned ? "preview.owned" : "GUI359").Translate(),
        };
        if (reason != null) context.Notifications.Show(reason);
        return reason != null;
    }
}

public static class OfferExtensions
{
    /// <summary>Shows the train on the turntable if the container can hold only one, or else the chances of its contents.</summary>
    public static void ShowPreview(this IOffer offer, PresentationContext context, Action? onTurntableClosed)
    {
        if (offer.Reward.FindContainer(context) is not { } container) return;
        if (container.TryGetUniqueTrain(out int train, out int power))
            context.ScreenNavigator.NavigateToTrainView(context.Definitions.Get<TrainDefinition>(train), power, onTurntableClosed);
        else context.Popups.Open(new ContainerDropsParameters(offer.Reward));
    }
}
