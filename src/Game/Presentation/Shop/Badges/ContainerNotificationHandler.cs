/*
 * Selects the container offers whose level, time and price the player meets, leaving out those
 * priced in gems. Recalculate narrows the regular ones to free containers, hands them to SetFree
 * and then has the badges of the container shop recalculated.
 */
namespace Hollowmere.Presentation;

/// <summary>Sets the badges for containers that the player can get without gems.</summary>
public sealed class ContainerNotificationHandler : ShopNotificationsHandler
{
    static readonly ShopId ContainerShop = new(ShopCategory.Container, ContentCategory.Regular, null);

    /// <summary>
    /// The filter runs on enumeration, so each pass checks level, time and stock anew.
    /// </summary>
    public IEnumerable<int> GetOffers(int contentCategory) =>
        from offer in Context.Shop.GetMostSuitableContainersPerOffer(contentCategory)
        where Level >= offer.LevelFrom && offer.PriceArticleId != Articles.Gems
            && HasCome(Context.GetModel<IShopModel>().GetOfferContainerAvailableFrom(offer))
            && Context.GetModel<IWarehouseModel>().HasEnough(offer.Price)
        select offer.Id;

    protected override void OnInit()
    {
        // Changes of articles other than keys are filtered out here.
        UpdateOn<WarehouseEvents.OnArticleChanged>(static e => e.ArticleId == Articles.Keys);
        UpdateOn<ShopEvents.OnOfferContainerBought>();
    }

    protected override void Recalculate()
    {
        SetFree(GetOffers(ContentCategory.Regular)
            .Where(id => Context.Definitions.Get<OfferContainerDefinition>(id).IsFreeRegularContainer())
            .Select(static id => (ContainerShop, id)));
        Notifications.RecalculateShop(ContainerShop);
    }
}
