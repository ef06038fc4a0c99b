namespace Hollowmere.Ui;

/// <summary>The button that buys an offer for one of its prices.</summary>
public sealed class OfferPaymentModule : OfferModule
{
    [Wire] BuyButtonBehaviour _buyButton = null!;
    [Wire] int _priceIndex;

    /// <summary>Whether the button also sells offers that are otherwise bought in the roulette.</summary>
    [Wire] bool _forceForContainers;

    Price Price => Offer.Prices[_priceIndex];

    public override void OnReturnToPool() => _buyButton.Clear();

    protected override void OnInit()
    {
        _buyButton.SetActive(_priceIndex < Offer.Prices.Count);
        if (_priceIndex >= Offer.Prices.Count) return;
        if (Offer.AvailableCount == 0)
            PriceTag.ShowClosed(_buyButton, Offer.IsOwned ? "preview.owned" : Price.IsFree() || Price.IsVideo() ? "GUI880" : "GUI359");
        else if (_forceForContainers || Price.IsInAppPurchase() || !OfferHelper.ShouldShowExtendedButton(Offer)) ShowPrice();
    }

    /// <summary>
    /// Shows the price. The offer is captured, since the card may show another one when the player has answered a question. If the
    /// warehouse has no room for the goods, the player is asked before paying.
    /// </summary>
    void ShowPrice()
    {
        var (offer, price) = (Offer, Price);
        new PriceTag(price, () => offer.IsOnSale(Context))
        {
            AvailableFrom = price.IsVideo() && offer.NextVideoAt > offer.PurchasableAt ? offer.NextVideoAt : offer.PurchasableAt,
            VideoRewardId = offer.VideoRewardId,
            ClaimType = offer.IsChoice ? ClaimButtonType.Take : ClaimButtonType.Free,
            Question = () =>
                price.IsArticle() && !Context.GameModel.CanAddReward(offer.Reward) ? "shop.buy_without_room".Translate() : null,
            IsTransaction = transaction => transaction.IsMatch((offer as MarketOffer)?.Data),
        }.Show(_buyButton, () => OnPurchaseConfirmed(offer, price), OnPurchaseNotPossible);
    }

    void OnPurchaseConfirmed(IOffer offer, Price price)
    {
        if (offer.ExplainRefusal(Context)) return;                       // the offer may have ended while the player was asked
        Context.ShopNotifications.MarkOfferSeen(ShopId, offer.Id);
        offer.OnPurchaseConfirmed(_priceIndex, Context.ServerTime);
        if (price.IsInAppPurchase() || price.IsOrvelCoins()) return;
        if (!offer.Reward.NeedsTurntable()) Celebrate(offer.Reward);
        else if (_forceForContainers) offer.OnShowRoulette();
        else Context.Turntable.Invite();
    }

    /// <summary>Shows what the player has bought: articles fly to their counters, and everything else is shown in a popup.</summary>
    void Celebrate(Reward reward)
    {
        if (reward.All(item => item.Id == ItemCategory.Article && Context.ItemAnimator.GetTarget(item) != null))
            foreach (var item in reward) Context.ItemAnimator.AnimateCollect(item, Transform.Center);
        else Context.ShowBought(reward);
    }

    void OnPurchaseNotPossible()
    {
        if (Offer.ExplainRefusal(Context) || !Price.IsArticle()) return;
        if (Price.IsOrvelCoins()) Context.Notifications.ShowTranslated("article.42.description");
        else Context.Shop.TryResolveInsufficient(Price.Article, ResolveInsufficientOptions.ShowFloatingText);
    }
}

/// <summary>
/// The button of an offer that is bought in the roulette. It only leads there, so the price stands beside it. Without enough for the price,
/// the button is pale.
/// </summary>
public sealed class OfferNavigateToRouletteModule : OfferModule
{
    [Wire] BuyButtonBehaviour _buyButton = null!;
    [Wire] UiRect _priceHolder = null!;
    [Wire] Image _priceIcon = null!;
    [Wire] Text _priceText = null!;

    Price Price => Offer.Prices[0];

    public override void OnReturnToPool() => _buyButton.Clear();

    protected override void OnInit()
    {
        bool isSoldThere = Offer.AvailableCount != 0 && !Price.IsInAppPurchase() && OfferHelper.ShouldShowExtendedButton(Offer);
        bool canLook = isSoldThere && Price.IsArticle() && Offer.IsOnSale(Context);
        _priceHolder.SetActive(canLook);
        if (canLook) ShowPrice();
        else if (isSoldThere)
            new PriceTag(Price.IsArticle() ? Price : Article.Empty, () => Offer.IsOnSale(Context))
            {
                AvailableFrom = Offer.PurchasableAt,
                ClaimType = Offer.IsChoice ? ClaimButtonType.Take : ClaimButtonType.Free,
            }.Show(_buyButton, OnNavigateButtonClicked, OnNavigateButtonClicked);
    }

    protected override void WhenEnabled() => RegisterEvent<WarehouseEvents.OnArticleChanged>(e =>
    {
        if (_priceHolder.Object.Active && e.ArticleId == Price.Article.Id) ShowPrice();
    });

    void ShowPrice()
    {
        var price = Price.Article;
        Context.Assets.LoadArticleSprite(_priceIcon, price);
        _priceText.Value = $"{price.Amount:N0}";
        _buyButton.Init(OnNavigateButtonClicked).SetContent("GUI645".Translate());
        _buyButton.SetStyle(
            !Context.GetModel<IWarehouseModel>().HasEnough(price) ? ButtonStyle.Pale
            : price.Id == Articles.Gems ? ButtonStyle.Purchase
            : ButtonStyle.Secondary);
    }

    void OnNavigateButtonClicked()
    {
        if (Offer.ExplainRefusal(Context)) return;
        Context.ShopNotifications.MarkOfferSeen(ShopId, Offer.Id);
        Offer.OnShowRoulette();
    }
}
