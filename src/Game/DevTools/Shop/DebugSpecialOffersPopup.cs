namespace Hollowmere.DevTools;

[PopupData(PopupIds.DebugSpecialOffers)]
public readonly record struct DebugSpecialOffersParameters(Action? OnClose);

/// <summary>
/// Shows any special offer of the tables as the shop would, whether the player has it or not. Nothing can be bought here.
/// </summary>
public sealed class DebugSpecialOffersPopup : MerrowPopup<DebugSpecialOffersParameters>
{
    [Wire] TextField _searchInput = null!;
    [Wire] UiRect _buttonsParent = null!;
    [Wire] ButtonBehaviour _buttonPrefab = null!;
    [Wire] SpecialOfferView _offerView = null!;

    string? _term;

    public override string FaderCategory => "";

    protected override void Init() => _term = null;

    protected override void OnUpdate()
    {
        if (_term != _searchInput.Value) Search(_term = _searchInput.Value);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }

    /// <summary>Lists the offers whose id, name or shop element contains the text.</summary>
    void Search(string term)
    {
        Context.Pool.ReturnChildren(_buttonPrefab, _buttonsParent);
        var offers = Context.Definitions.Get<OfferSpecialDefinition>()!
            .FindAll(offer => $"{NameOf(offer)} {offer.ShopElement}".Contains(term, StringComparison.OrdinalIgnoreCase));
        foreach (var offer in offers)
            Context.Pool.Retrieve(_buttonPrefab, _buttonsParent)!.Init(() => Show(offer)).SetContent(NameOf(offer));
        if (offers.Count > 0) Show(offers[0]);
    }

    static string NameOf(OfferSpecialDefinition offer) => $"{offer.Id} {offer.NameLocaKey.Translate()}";

    void Show(OfferSpecialDefinition offer)
    {
        var record = new SpecialOfferSessionData
        {
            DefinitionId = offer.Id,
            ExpiresAt = Context.ServerTime.AddDays(1),
            Presented = true,
            SpecialOfferPacks = [.. offer.OfferSpecialPackIds.Select(static pack => new SpecialOfferPackSessionData(pack, 0))],
        };
        _offerView.Init(
            new(record, Context.Definitions, Context.GameModel.Environment.ClientStore),
            Context.Definitions.Get<ShopCategoryDefinition>(ShopCategory.SpecialOffer));
    }
}

/// <summary>Opens the popup with all special offers. It is only there in development.</summary>
public sealed class DebugSpecialOffersButton : OrvelKestraBehavior<PresentationContext>
{
    protected override void WhenCreated()
    {
        this.SetActive(Context.GameModel.Environment.IsDevelopment);
        Get<Button>()!.SetOnClickListener(() => Context.Popups.Open(new DebugSpecialOffersParameters(null)));
    }
}
