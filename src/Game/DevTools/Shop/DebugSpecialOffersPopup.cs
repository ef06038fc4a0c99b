namespace Hollowmere.DevTools;

[PopupData(PopupIds.DebugSpecialOffers)]
public readonly record struct DebugSpecialOffersParameters(Action? OnClose);

public static class DebugEvents
{
    public readonly record struct OnSpecialOfferSelected(SpecialOfferData Offer) : IEvent;
}

/// <summary>
/// Shows any special offer of the tables as the shop would, whether the player has it or not. Nothing can be bought here.
/// </summary>
public sealed class DebugSpecialOffersPopup : MerrowPopup<DebugSpecialOffersParameters>
{
    [Wire] UiRect _offerParent = null!;
    [Wire] PrefabProvider<SpecialOfferView> _offers = new();
    [Wire] DebugSpecialOfferListBehaviour _offerList = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        RegisterEvent<DebugEvents.OnSpecialOfferSelected>(e => Show(e.Offer));
        _offerList.Init();
    }

    protected override void OnClose()
    {
        base.OnClose();
        _offers.ReturnChildren(_offerParent, Context);
        Parameters.OnClose?.Invoke();
    }

    void Show(SpecialOfferData offer)
    {
        _offers.ReturnChildren(_offerParent, Context);
        Context.Pool.Retrieve(_offers.GetPrefab(offer.Definition.ShopElement), _offerParent)!.Init(
            offer, Context.Definitions.Get<ShopCategoryDefinition>(ShopCategory.SpecialOffer));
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
