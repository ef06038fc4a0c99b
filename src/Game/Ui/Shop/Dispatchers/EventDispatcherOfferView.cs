namespace Hollowmere.Ui;

/// <summary>A dispatcher who comes with a pack of an event. The card leads to that pack.</summary>
public sealed class EventDispatcherOfferView : DispatcherOfferView
{
    TemporaryDispatcherDefinition _definition = null!;
    SpecialOfferParameters _offer = null!;

    public void Init(TemporaryDispatcherDefinition definition, SpecialOfferData offer, SpecialOfferPack pack, ShopId shopId)
    {
        (_definition, _offer) = (definition, new(offer, pack));
        News.Init(shopId, offer.Definition.Id);
        Bind();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
    }

    protected override void Draw()
    {
        var end = Dispatchers.GetExpiration(_definition.ContentCategoryId, _definition.Id);
        ShowPerson(_definition, "GUI751");
        ShowColor(Settings.EventColor);
        bool isHired = end > Context.ServerTime;
        ShowState(isHired ? "GUI226".Translate() : DescribeUse(_definition.ContentCategoryId, Context), hiredUntil: end);
        if (!isHired) ShowTimeLeft(_offer.SpecialOffer.ExpiresAt);
        ShowPrices(isHired ? [] : ["GUI1122".Translate()]);
        Prices[0].Button.Init(ButtonStyle.Secondary, () => Context.Popups.Open(_offer)).SetContent("GUI645".Translate());
    }

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (e.OfferId == _offer.SpecialOffer.Definition.Id)
            PlayDispatcherPurchasedAnimation(_definition.ContentCategoryId, DispatcherCategory.Temporary, isNew: true);
    }
}
