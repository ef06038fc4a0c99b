namespace Hollowmere.Ui;

/// <summary>Gems for real money. The player gets them when the server has heard of the payment.</summary>
public sealed class GemOffer(PresentationContext context, OfferGemDefinition definition, Color backgroundColor) : IOffer
{
    public event Action? OnPurchased;

    public int Id => definition.Id;
    public string? NameLocaKey => definition.NameLocaKey;
    public int Priority => definition.Priority;
    public IReadOnlyList<Price> Prices { get; } = [definition.PaymentReferenceId];
    public Reward Reward => definition.Reward;
    public DateTime AvailableFrom => definition.AvailableFrom;
    public DateTime AvailableTo => definition.AvailableTo == DateTime.MinValue ? DateTime.MaxValue : definition.AvailableTo;
    public string? SpriteId => definition.SpriteId;
    public Color BackgroundColor => PresentationDefinition is { HasBackgroundColor: true } own ? own.BackgroundColor : backgroundColor;

    public OfferPresentationDefinition? PresentationDefinition =>
        context.Definitions.Find<OfferPresentationDefinition>(definition.OfferPresentationId);

    public void OnPurchaseConfirmed(int priceIndex, DateTime purchasedAt)
    {
        if (AvailableTo < context.ServerTime) return;
        ShopOfferUtils.BuyInStore(definition.PaymentReferenceId, context);
        OnPurchased?.Invoke();
    }
}
