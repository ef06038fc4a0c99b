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
    [Wire] Stylesheet _stylesheet = null!;

    protected override SpecialOfferData Offer => Parameters.Offer;
    protected override MilestoneData Track => Parameters.PremiumRewardPass;

    protected override string MissingPackError =>
        $"Deluxe pass special offer '{Offer.Definition.Id}' has incorrectly defined packs.";

    protected override void Init()
    {
        base.Init();
        var (premium, upgrade, deluxe) = Offer.PacksFor(Track, Context);
        Show(_premiumPackView, premium);
        Show(_deluxePackView, deluxe);
        _fullPriceText.Value = premium is { IsInApp: false } && upgrade is { IsInApp: false }
            ? "pass.full_price".Translate($"{premium.Definition.Price.Amount + upgrade.Definition.Price.Amount:N0}"
                .Strikethrough(_stylesheet.GetColor(TextColor.Negative)))
            : "";
    }
}

/// <summary>
/// Sells the deluxe tier to a player who has the pass already. What it adds is shown beside the engine that it helps to win.
/// </summary>
public sealed class DeluxePassUpgradePopup : PassPopup<DeluxePassUpgradeParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;

    protected override SpecialOfferData Offer => Parameters.Offer;
    protected override MilestoneData Track => Parameters.PremiumRewardPass;
    protected override Reward Prizes => Pack?.Definition.GetWholeReward(Context) ?? default;
    protected override string Message => "pass.at_once".Translate();
    protected override string MissingPackError => $"No upgrade pack defined for deluxe reward pass offer '{Offer.Definition.Id}'.";

    /// <summary>
    /// The end of the event: the tier's stronger trains are of no use after that, while the pass itself is still sold for a while.
    /// </summary>
    protected override DateTime EndsAt => Context.GetModel<IEventModel>().GetByMilestoneId(Track.Id)?.Activity.EndsAt ?? Offer.ExpiresAt;

    SpecialOfferPack? Pack => Offer.PacksFor(Track, Context).Upgrade;

    protected override void Init()
    {
        base.Init();
        Show(_packView, Pack);
    }
}
