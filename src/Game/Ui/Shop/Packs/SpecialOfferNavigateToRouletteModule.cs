namespace Hollowmere.Ui;

/// <summary>The pack is bought on the turntable, where the player sees what is left in it.</summary>
public sealed class SpecialOfferNavigateToRouletteModule : SpecialOfferPackModule
{
    [Wire] ButtonBehaviour _rouletteButton = null!;
    [Wire] UiRect _priceHolder = null!;
    [Wire] Image _priceIcon = null!;
    [Wire] Text _priceText = null!;

    protected override void OnInit()
    {
        var (offer, pack) = (Offer, Pack);
        _rouletteButton.Init(() => Open(offer, pack));
        _rouletteButton.SetContent((pack.IsAvailable ? "GUI645" : "GUI359").Translate());
        _rouletteButton.SetEnabled(pack.IsAvailable);
        _priceHolder.SetActive(pack.IsAvailable && (ProductReference != null || pack.Price.IsArticle()));
        _priceIcon.SetActive(ProductReference == null);
        if (ProductReference == null) Context.Assets.LoadArticleSprite(_priceIcon, pack.Price.Article);
        _priceText.Value = ProductReference?.GetPriceText() ?? $"{pack.Price.Article.Amount:N0}";
    }

    void Open(SpecialOfferData offer, SpecialOfferPack pack)
    {
        if (!offer.IsAvailable(Context.ServerTime)) return;
        Context.EventTracking.Send(new SpecialOfferEvent(offer.Definition.Id, "activate"));
        Context.ScreenNavigator.NavigateToTrainRoulette(offer, pack);
    }
}
