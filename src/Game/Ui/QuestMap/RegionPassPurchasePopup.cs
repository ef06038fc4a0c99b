namespace Hollowmere.Ui;

/// <param name="Region">The region of the pass.</param>
/// <param name="Offer">The offer that sells the pass.</param>
/// <param name="Pack">The pack of the offer that unlocks the pass.</param>
/// <param name="Reward">All that the pass gives, added up.</param>
[PopupData(PopupIds.RegionPassPurchase)]
public sealed record RegionPassPurchaseParameters(RegionDefinition Region, SpecialOfferData Offer, SpecialOfferPack Pack, Reward Reward);

/// <summary>All that a region's pass holds, and its price.</summary>
public sealed class RegionPassPurchasePopup : MerrowPopup<RegionPassPurchaseParameters>
{
    [Wire] Text _headerText = null!, _regionText = null!, _trainsText = null!;
    [Wire] Image _mapBackground = null!, _picture = null!;
    [Wire] RewardView _rewardView = null!;
    [Wire] SpecialOfferPackView _packView = null!;

    protected override void Init()
    {
        var (region, offer, pack, reward) = Parameters;
        _headerText.Value = "GUI1677".Translate(GradientUtils.ToRichTextTag(SharedMaterialManager.BoostsTextGradient), "</gradient>");
        _regionText.Value = region.NameLocaKey.Translate();
        Context.Assets.LoadSprite(_mapBackground, region);
        Context.Assets.LoadSprite(_picture, pack.Definition.UiOfferImage);
        int trains = reward.Where(HoldsTrain).Sum(static item => item.Amount);
        _trainsText.Value = $"{trains}× {"GUI1678".Translate()}";
        _rewardView.Init(new Reward(reward.OrderBy(static item => (item.Id == ItemCategory.Article, item.Value))));
        _packView.Init(offer, pack);
        if (pack.IsInApp) Context.EventTracking.SendShopOpen(ShopOpenEvent.CreateRegionPassDetail([pack.ReferenceId.ToString()]));
        if (!offer.Presented) Context.ProcessCommand(new SpecialOfferPresentedInput(offer.Definition.Id));
        RegisterEvent<ShopEvents.OnSpecialOfferPurchased>(OnSpecialOfferPurchased);
    }

    static bool HoldsTrain(Item item) =>
        item.Id == ItemCategory.Container
        && Context.Definitions.Get<ContainerDefinition>(item.Value) is { IsTrainOnlyContainer: true } or { AlwaysHoldsLegend: true };

    void OnSpecialOfferPurchased(ShopEvents.OnSpecialOfferPurchased e)
    {
        if (e.OfferId != Parameters.Offer.Definition.Id) return;
        TriggerEventAsync(new RegionPassEvents.OnRegionPassActivated(Parameters.Region.Id));
        CloseSelf();
    }
}
