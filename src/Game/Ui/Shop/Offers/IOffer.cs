namespace Hollowmere.Ui;

/// <summary>Something that a card of the shop sells: gems, a container, an offer of a market.</summary>
public interface IOffer
{
    const int Unlimited = -1;

    event Action? OnPurchased;

    int Id { get; }
    string? NameLocaKey { get; }

    /// <summary>The highest stands first.</summary>
    int Priority { get; }

    int LevelFrom => 0;

    /// <summary>How many are left; negative without a limit.</summary>
    int AvailableCount => Unlimited;

    /// <summary>It is paid for already, and the player may take it in place of the others beside it.</summary>
    bool IsChoice => false;

    /// <summary>Chooses its template.</summary>
    string? ShopElement => null;

    /// <summary>Any one of them buys it.</summary>
    IReadOnlyList<Price> Prices { get; }

    Reward Reward { get; }
    DateTime AvailableFrom { get; }
    DateTime AvailableTo { get; }
    int VideoRewardId => 0;
    DateTime NextVideoAt => DateTime.MinValue;

    /// <summary>Seconds after a purchase.</summary>
    int Cooldown => 0;

    DateTime LastPurchasedAt => DateTime.MinValue;
    string? SpriteId { get; }
    string? BackgroundSpriteId => null;
    Color BackgroundColor { get; }
    OfferPresentationDefinition? PresentationDefinition { get; }

    /// <summary>When its waiting ends.</summary>
    sealed DateTime PurchasableAt => LastPurchasedAt.AddSeconds(Cooldown) is var end && end > AvailableFrom ? end : AvailableFrom;

    /// <summary>The state of the shop that sells it.</summary>
    PurchasableState IsPurchasable(DateTime time) => PurchasableState.OK;

    void OnPurchaseConfirmed(int priceIndex, DateTime purchasedAt) { }
    void OnShowRoulette() { }
    void ShowPreview() { }
}

public static class OfferHelper
{
    /// <summary>A single container or pool is bought in the roulette, which shows what may be in it.</summary>
    public static bool ShouldShowExtendedButton(IOffer offer) =>
        offer.Reward is [{ Id: ItemCategory.Container or ItemCategory.RewardPool }];

    /// <summary>Whether it can be had, but for its price and its waiting.</summary>
    public static bool IsOnSale(this IOffer offer, PresentationContext context) =>
        offer.AvailableCount != 0 && offer.AvailableTo >= context.ServerTime && context.GetModel<IPlayerModel>().Level >= offer.LevelFrom
        && offer.IsPurchasable(context.ServerTime) == PurchasableState.OK;

    /// <summary>Says why it cannot be had, if that is not for its price. Whether there was such a reason.</summary>
    public static bool ExplainRefusal(this IOffer offer, PresentationContext context)
    {
        var now = context.ServerTime;
        string? reason = offer.IsPurchasable(now) switch
        {
            _ when context.GetModel<IPlayerModel>().Level < offer.LevelFrom => "GUI078".Translate(offer.LevelFrom),
            _ when offer.PurchasableAt > now =>
                "GUI032".Translate((offer.PurchasableAt - now).FromNow()),
            PurchasableState.ShopSoldOut => "shop.limit_reached".Translate(),
            PurchasableState.ShopOnCooldown => "shop.slots_taken".Translate(),
            _ => offer.IsOnSale(context) ? null : "GUI359".Translate(),
        };
        if (reason != null) context.Notifications.Show(reason);
        return reason != null;
    }

    /// <summary>The one train of its container on the turntable, or else the chances of what is in it.</summary>
    public static void ShowPreview(this IOffer offer, PresentationContext context, Action? onTurntableClosed)
    {
        if (offer.Reward.FindContainer(context) is not { } container) return;
        if (container.TryGetUniqueTrain(out int train, out int power))
            context.ScreenNavigator.NavigateToTrainView(context.Definitions.Get<TrainDefinition>(train), power, onTurntableClosed);
        else context.Popups.Open(new ContainerDropsParameters(offer.Reward));
    }
}
