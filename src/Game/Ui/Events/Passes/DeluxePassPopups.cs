namespace Hollowmere.Ui;

[PopupData(PopupIds.DeluxePass)]
public sealed record DeluxePassParameters(SpecialOfferData Offer, MilestoneData PremiumRewardPass);

[PopupData(PopupIds.DeluxePassUpgrade)]
public sealed record DeluxePassUpgradeParameters(SpecialOfferData Offer, MilestoneData PremiumRewardPass);

/// <summary>The two tiers of a pass side by side.</summary>
public sealed class DeluxePassPopup : PassPopup<DeluxePassParameters>
{
    [Wire] SpecialOfferPackView _premiumPackView = null!;
    [Wire] SpecialOfferPackView _deluxePackView = null!;
    [Wire] Text _fullPriceText = null!;

    protected override SpecialOfferData Offer => Parameters.Offer;
    protected override MilestoneData Track => Parameters.PremiumRewardPass;

    protected override void Init()
    {
        base.Init();
        var (premium, upgrade, deluxe) = PacksFor(Track);
        Show(_premiumPackView, premium);
        Show(_deluxePackView, deluxe);
        _fullPriceText.Value = premium is { IsInApp: false } && upgrade is { IsInApp: false }
            ? "pass.full_price".Translate(premium.Definition.Price.Amount + upgrade.Definition.Price.Amount)
            : "";
    }
}

/// <summary>The deluxe tier for whoever has the pass already.</summary>
public sealed class DeluxePassUpgradePopup : PassOfferPopup<DeluxePassUpgradeParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;

    SpecialOfferPack? Pack => PacksFor(Parameters.PremiumRewardPass).Upgrade;

    protected override SpecialOfferData Offer => Parameters.Offer;

    protected override void Init()
    {
        base.Init();
        Show(_packView, Pack);
    }
}
