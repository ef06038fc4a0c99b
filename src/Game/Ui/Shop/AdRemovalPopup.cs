namespace Hollowmere.Ui;

[PopupData(PopupIds.AdRemoval)]
public sealed record AdRemovalParameters;

/// <summary>Says that a purchase ends the adverts between screens, and leads to the offers.</summary>
public sealed class AdRemovalPopup : MerrowPopup<AdRemovalParameters>
{
    [Wire] Button _viewOffersButton = null!;

    public override string FaderCategory => "black_50";

    protected override void Init() =>
        _viewOffersButton.SetOnClickListener(
            () => Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.SpecialOffer, null));
}

/// <summary>A button that opens the <see cref="AdRemovalPopup"/>. Only players who see adverts between screens have it.</summary>
public sealed class InterstitialInfoView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _infoButton = null!;

    protected override void WhenEnabled()
    {
        _infoButton.SetActive(Context.Ads.HasInterstitialFeature());
        _infoButton.SetOnClickListener(() => Context.Popups.Open(new AdRemovalParameters()));
    }
}
