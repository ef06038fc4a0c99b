namespace Hollowmere.Presentation;

/// <summary>Sets the badges for containers that the player can get without gems.</summary>
public sealed class ContainerNotificationHandler : ShopNotificationsHandler
{
    static readonly ShopId ContainerShop = new(ShopCategory.Container, ContentCategory.Regular, null);

    /// <summary>The badges of free containers, which stay even if the player has seen them.</summary>
    HashSet<string> _free = [];

    public bool IsFree(string badge) => _free.Contains(badge);

    public IEnumerable<int> GetOffers(int contentCategory) =>
        from offer in Context.Shop.GetMostSuitableContainersPerOffer(contentCategory)
        where Level >= offer.LevelFrom && offer.PriceArticleId != Articles.Gems
            && HasCome(Context.GetModel<IShopModel>().GetOfferContainerAvailableFrom(offer))
            && Context.GetModel<IWarehouseModel>().HasEnough(offer.Price)
        select offer.Id;

    protected override void OnInit()
    {
        UpdateOn<WarehouseEvents.OnArticleChanged>(static e => e.ArticleId == Articles.Keys);
        UpdateOn<ShopEvents.OnOfferContainerBought>();
    }

    protected override void Recalculate()
    {
        _free =
        [
            .. GetOffers(ContentCategory.Regular)
                .Where(id => Context.Definitions.Get<OfferContainerDefinition>(id).IsFreeRegularContainer())
                .Select(static id => ShopNotification.EncodeOfferNotificationId(ContainerShop, id)),
        ];
        foreach (string badge in _free) RemoveSeenKey(badge);
        Context.GameNotifications.Set(Notification.ContainerOffer, _free.Count);
        Notifications.RecalculateShop(ContainerShop);
    }
}
