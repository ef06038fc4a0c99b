/*
 * Narrows the gem tab to the small shop's offers and open event, and adds a button that leads to
 * the gem tab of the regular shop.
 */
namespace Hollowmere.Ui;

/// <summary>The few gem offers of the small shop, and a way to the others.</summary>
public sealed class MiniShopGemCategoryView : GemCategoryView
{
    [Wire] Button _shopRedirectButton = null!;

    protected override List<OfferGemDefinition> Offers => Context.Shop.GetMiniShopGemOffers();
    /// <summary>
    /// Players who have paid don't get the offer wall here, even where the base tab would show it.
    /// </summary>
    protected override bool HasOfferWall => base.HasOfferWall && !Context.GetModel<IPlayerModel>().IsPayer;

    protected override ShopOpenEvent CreateOpenEvent(List<string> references) => ShopOpenEvent.CreateMiniShopGemOffer(references);

    protected override void OnInit()
    {
        base.OnInit();
        // Visibility is decided during OnInit; with no gem offers there is no redirect.
        _shopRedirectButton.SetActive(Offers.Count > 0);
        _shopRedirectButton.SetOnClickListener(RedirectToShop);
    }

    void RedirectToShop()
    {
        Context.Popups.Close<MiniShopPopup>();
        Context.ScreenNavigator.ToShop(ContentCategory.Regular, ShopCategory.Gem, null, closeAll: false, openTurntable: false);
    }
}
