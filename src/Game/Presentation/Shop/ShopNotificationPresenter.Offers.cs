namespace Hollowmere.Presentation;

/// <summary>Finds the ids of the offers that are worth a badge now.</summary>
public sealed partial class ShopNotificationPresenter
{
    /// <summary>When the first of the checked offers appears or expires by itself.</summary>
    DateTime _nextChange = DateTime.MaxValue;

    /// <summary>The badges of free containers, which stay even if the player has seen them.</summary>
    HashSet<string> _free = [];

    int Level => Context.GetModel<IPlayerModel>().Level;

    IEnumerable<int> GetOffers(ShopId shop)
    {
        int tab = int.Parse(shop.Id!, CultureInfo.InvariantCulture);
        if (Context.Definitions.Find<ShopCategoryDefinition>(tab)?.IsAvailable(Level) != true) return [];
        return tab switch
        {
            _ when shop.HasMarket => GetMarketOffers(shop),
            ShopCategory.SpecialOffer => GetNewSpecialOffers(),
            ShopCategory.Container => GetContainers(shop.ContentCategory),
            ShopCategory.GuildDispatcher when Context.GetModel<IGuildModel>().Current == null => [],
            ShopCategory.Dispatcher or ShopCategory.GuildDispatcher => GetDispatchers(shop.ContentCategory),
            _ => [],
        };
    }

    /// <summary>
    /// Returns the offers of a market that are worth a badge. Containers, and everything in the guild's shop, only are if the player can
    /// pay for them.
    /// </summary>
    IEnumerable<int> GetMarketOffers(ShopId shop) =>
        Context.GetModel<IMarketModel>().GetById(shop.MarketId) is { } market && !HasCome(market.ExpiresAt)
            ? market.Offers.Where(offer => offer.IsPurchasable()
                    && (CanPay(offer) || (shop.ContentCategory != ContentCategory.Guild && !offer.Reward.HasItems(ItemCategory.Container))))
                .Select(static offer => offer.Slot)
            : [];

    bool CanPay(MarketOfferData offer) => offer.Prices.Any(price => Context.GetModel<IWarehouseModel>().HasEnough(price));

    IEnumerable<int> GetNewSpecialOffers()
    {
        var offers = Context.Shop.GetSpecialOffers(offer => offer.IsGeneral() && !offer.Presented && !HasCome(offer.ExpiresAt));
        Context.GameNotifications.Set(Notification.SpecialOffer, offers.Count);
        return offers.Select(static offer => offer.Definition.Id);
    }

    /// <summary>Whether the player can get a container without gems.</summary>
    public bool HasContainer => GetContainers(ContentCategory.Regular).Any();

    IEnumerable<int> GetContainers(int contentCategory) =>
        from offer in Context.Shop.GetMostSuitableContainersPerOffer(contentCategory)
        where Level >= offer.LevelFrom && offer.PriceArticleId != Articles.Gems
            && HasCome(Context.GetModel<IShopModel>().GetOfferContainerAvailableFrom(offer))
            && Context.GetModel<IWarehouseModel>().HasEnough(offer.Price)
        select offer.Id;

    IEnumerable<string> GetFreeContainers() => GetContainers(ContentCategory.Regular)
        .Where(id => Context.Definitions.Get<OfferContainerDefinition>(id).IsFreeRegularContainer())
        .Select(static id => ShopNotification.EncodeOfferNotificationId(new(ShopCategory.Container, ContentCategory.Regular, null), id));

    /// <summary>
    /// Returns the offers of dispatchers that are worth a badge: none if there is no train for another dispatcher, and the guild's next
    /// permanent one only if the player can pay for it.
    /// </summary>
    IEnumerable<int> GetDispatchers(int contentCategory)
    {
        if (!Context.Dispatchers.HasTrainForAnother(contentCategory)) yield break;
        var dispatchers = Context.GetModel<IDispatcherModel>();
        if (dispatchers.GetNextPermanent(contentCategory) is { } next && next.LevelsFrom.Any(level => level <= Level)
            && (contentCategory != ContentCategory.Guild || next.PriceArticles.Any(Context.GetModel<IWarehouseModel>().HasEnough)))
            yield return next.Level;
        foreach (var (offer, _, _) in Context.Shop.GetDispatcherPacks(contentCategory)) yield return offer.Definition.Id;
        var video = Context.Definitions.Find<OfferTemporaryDispatcherDefinition>(row =>
            row.ContentCategoryId == contentCategory && row.ArticleId == Articles.VideoReward);
        if (video != null && HasCome(dispatchers.GetVideoAvailableTime(contentCategory))) yield return video.Id;
    }

    IEnumerable<int> GetReadyStages() =>
        from offer in Context.Shop.GetSpecialOffers(static offer => SpecialOfferShopElement.IsStaged(offer.Definition))
        where !string.IsNullOrEmpty(offer.Definition.HudSpriteId) && offer.GetNextPack() is { } pack
            && HasCome(offer.GetPurchasableAt(pack))
        select offer.Definition.Id;

    IEnumerable<int> GetJourneys() =>
        Context.Shop.GetSpecialOffers(offer => offer.IsJourney && !HasCome(offer.ExpiresAt)).Select(static offer => offer.Definition.Id);

    /// <summary>Whether a time has come. If not, the badges are updated at that time.</summary>
    bool HasCome(DateTime time)
    {
        if (time <= Context.ServerTime) return true;
        if (time < _nextChange) _nextChange = time;
        return false;
    }
}
