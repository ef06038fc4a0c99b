namespace Hollowmere.Ui;

/// <summary>One special offer: its packs side by side under one heading.</summary>
public class SpecialOfferView : OrvelKestraBehavior<PresentationContext>, IPoolable, IPoolSpawnable
{
    [Wire] ShopCategoryHeaderElement _header = null!;
    [Wire] Shelf _shelf = null!;
    [Wire] SpecialOfferPacks _packOverrides = null!;

    /// <summary>Covers a new offer at first, in the colour of its tab.</summary>
    [Wire] Image _overlay = null!;
    [Wire, Plays("FadeOut Reset")] MotionGraph _rivu = null!;

    public SpecialOfferData? Offer { get; private set; }

    public virtual void Init(SpecialOfferData offer, ShopCategoryDefinition category)
    {
        Offer = offer;
        _header.Init(category, offer.ExpiresAt, offer.Definition.NameLocaKey);
        _header.AppendDebugId(offer.Definition.Id);
        _header.AppendDebugId($"P={offer.Definition.Priority}");
        _shelf.Set(GetCards(offer, Context));
        List<Item> containers = [.. offer.Packs.SelectMany(static pack => pack.Definition.Reward).Where(HasChances).Distinct()];
        if (containers.Count > 0) _header.SetHelp(() => Context.Popups.Open(new ContainerDropsParameters(containers)));
        _overlay.Color = category.HeaderColor;
        _rivu.StopAndSendEvent(offer.Presented ? "Reset" : "FadeOut");
    }

    /// <summary>Returns the size that the view will have. It may be called on the template.</summary>
    public Vector2 GetSizeRect(SpecialOfferData offer, PresentationContext context)
    {
        var own = Object.Rect!;
        float width = MathF.Max(_shelf.Measure(GetCards(offer, context)), Layout.Measure(_header.Object.Rect!, Axis.Horizontal).Preferred);
        return new(width + own.Get<Column>()!.Pad.Horizontal, own.SizeDelta.Y);
    }

    public void OnSpawned() => _packOverrides.Prewarm(Context.Pool);
    public void OnRetrieveFromPool() { }
    public void OnReturnToPool() => _shelf.Clear();

    IEnumerable<ShelfCard> GetCards(SpecialOfferData offer, PresentationContext context) =>
        _packOverrides.CreateCards(
            offer, context.Shop.GetShownPacks(offer), new(ShopCategory.SpecialOffer, ContentCategory.Regular, null));

    bool HasChances(Item item) => item.Id == ItemCategory.Container && item.FindTrain(Context) == null;
}

/// <summary>
/// An offer whose packs are bought one after the other: coupled like wagons, with the number of those that the player has.
/// </summary>
public sealed class StagedSpecialOfferView : SpecialOfferView
{
    [Wire] Text _progressText = null!;

    public override void Init(SpecialOfferData offer, ShopCategoryDefinition category)
    {
        base.Init(offer, category);
        ShowProgress();
    }

    protected override void WhenEnabled() => RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(_ => ShowProgress());

    void ShowProgress()
    {
        if (Offer is { Packs: var stages }) _progressText.Value = $"{stages.Count(static stage => !stage.IsAvailable)}/{stages.Count}";
    }
}
