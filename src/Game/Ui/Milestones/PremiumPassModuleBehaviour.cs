namespace Hollowmere.Ui;

/// <summary>
/// The way to a pass, with its price. Its card tells of it, so the offer opens by itself only where the player asked for that.
/// </summary>
public sealed class PremiumPassModuleBehaviour : PassModule
{
    [Wire] ButtonBehaviour _purchaseButton = null!;

    public override IEnumerable<SpecialOfferPack> Packs => Parameters.PremiumRewardPass?.RewardPassOffer(Context)?.Packs ?? [];

    public override void Show()
    {
        base.Show();
        if (Parameters is { ForceShowPassOffer: true, PremiumRewardPass: not null } && PassType == RewardPassType.Free) ShowPassOffer();
    }

    protected override void Refresh()
    {
        _purchaseButton.SetActive(PassType == RewardPassType.Free);
        _purchaseButton.Init(ShowPassOffer, ShowPassOffer);
        _purchaseButton.SetContent("pass.get".Translate());
        _purchaseButton.SetEnabled(Premium.RewardPassOffer(Context) != null);
    }

    void ShowPassOffer() => Context.ScreenNavigator.ToPassOffer(Premium);
}

/// <summary>For whoever has the pass: the way to its deluxe tier, while that is still of use.</summary>
public sealed class DeluxePassUpgradeModule : PassModule
{
    [Wire] Button _upgradeButton = null!;

    protected override void Refresh()
    {
        var offer = Premium.RewardPassOffer(Context);
        _upgradeButton.SetActive(offer != null && PassType == RewardPassType.Premium && Premium.DeluxeUnlockId(Context) > 0
            && !Parameters.HasEnded(Context.ServerTime));
        _upgradeButton.SetOnClickListener(() => Context.Popups.Open(new DeluxePassUpgradeParameters(offer!, Premium)));
    }
}
