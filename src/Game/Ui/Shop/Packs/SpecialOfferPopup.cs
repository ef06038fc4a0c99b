namespace Hollowmere.Ui;

/// <summary>Shows one pack of a special offer by itself, outside the shop.</summary>
[PopupData(PopupIds.SpecialOffer)]
public sealed record SpecialOfferParameters(SpecialOfferData SpecialOffer, SpecialOfferPack OfferPack, Action? OnClose = null)
{
    /// <summary>Whether the player can close the popup without taking the pack. Only false for presents.</summary>
    public bool ShowCloseButton { get; init; } = true;
}

/// <summary>Presents a pack until it is bought or has ended.</summary>
public sealed class SpecialOfferPopup : MerrowPopup<SpecialOfferParameters>
{
    [Wire] Text _title = null!;
    [Wire] SpecialOfferPacks _packs = null!;
    [Wire] UiRect _offerParent = null!;
    [Wire] SpecialOfferExpirationModule _expiration = null!;
    [Wire] Button _exit = null!;

    SpecialOfferPackView? _packView;

    protected override void Init()
    {
        var (offer, pack, _) = Parameters;
        if (!offer.IsAvailable(Context.ServerTime) || !pack.IsAvailable)
        {
            CloseSelf();
            return;
        }
        _title.Value = (string.IsNullOrEmpty(offer.Definition.NameLocaKey) ? "shop.offer" : offer.Definition.NameLocaKey).Translate();
        Context.Pool.Return(_packView);
        _packView = Context.Pool.Retrieve(_packs.GetPrefab(offer, pack), _offerParent)!;
        _packView.Init(offer, pack);
        _expiration.Init(offer, pack, null);
        _exit.SetActive(Parameters.ShowCloseButton);
        IgnoreBackButton = !Parameters.ShowCloseButton;
        Context.Shop.Present(offer);
        if (pack.IsInApp) Context.EventTracking.SendShopOpen(ShopOpenEvent.CreateSpecialOffer(pack.ReferenceId.ToString()));
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
        ScheduleEachSecond(CloseWhenOver);
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.Pool.Return(_packView);
        _packView = null;
        Context.EventTracking.SendShopClose();
        Parameters.OnClose?.Invoke();
    }

    void CloseWhenOver()
    {
        if (!Parameters.SpecialOffer.IsAvailable(Context.ServerTime)) CloseAsExpired("shop.offer_over");
    }

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (e.OfferId == Parameters.SpecialOffer.Definition.Id && e.PackId == Parameters.OfferPack.DefinitionId)
            Context.Popups.CloseSpecific<SpecialOfferPopup>(InstanceId, instant: true);
    }
}
