namespace Hollowmere.Ui;

/// <summary>Offers the missing points for sale near the end of the free track. The offer opens by itself once.</summary>
public sealed class EventPointsOfferModule : PassModule, IShopOfferModule
{
    [Wire] Button _showOfferButton = null!;

    public void AddReferenceIds(List<string> referenceIds)
    {
        if (Parameters.PremiumRewardPass != null && Find().Pack is { } pack) referenceIds.Add(pack.ReferenceId.ToString());
    }

    protected override void Refresh()
    {
        var (offer, pack) = Find();
        _showOfferButton.SetActive(pack?.IsAvailable == true);
        if (pack?.IsAvailable != true) return;
        _showOfferButton.SetOnClickListener(() => Open(offer!, pack));
        if (!offer!.Presented) Open(offer, pack);
    }

    (SpecialOfferData? Offer, SpecialOfferPack? Pack) Find() => Parameters.FreeRewardPass is { } free
        ? EventUtils.GetEPOfferForMilestone(free.Id, Premium.Id, free.RemainingProgress, Context)
        : default;

    void Open(SpecialOfferData offer, SpecialOfferPack pack)
    {
        var free = Parameters.FreeRewardPass!;
        if (offer.Definition.ShopElement == SpecialOfferShopElement.EpOffer) Context.Popups.Open(new EPOfferParameters(free, pack, offer));
        else Context.Popups.Open(new EPOfferFullscreenParameters(free, Premium, pack, offer));
    }
}
