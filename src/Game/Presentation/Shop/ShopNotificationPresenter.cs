namespace Hollowmere.Presentation;

/// <summary>
/// Counts the offers that are worth a badge and that the player has not seen. One that no longer is worth it is forgotten, so that it
/// counts as new when it returns: the free container after its cooldown, the one for keys when the player has enough of them again.
/// </summary>
public sealed partial class ShopNotificationPresenter : ManagerBase
{
    const int MinLevelForNotifications = 4;

    readonly HashSet<ShopId> _registeredShops = [];
    readonly HashSet<string> _seenOffers = [], _offers = [];

    /// <summary>The round of its market that the player has seen, by the badge of the shop.</summary>
    Dictionary<string, string> _rounds = [];

    public override void Init()
    {
        _seenOffers.UnionWith(Context.Storage.Load<List<string>>(StorageKeys.SeenOffers, []));
        _rounds = Context.Storage.Load(StorageKeys.RegisteredMarkets, _rounds);
        UpdateOn<WarehouseEvents.OnArticleChanged>(
            RecalculateNotifications, static e => e.ArticleId is Articles.Keys or Articles.GuildCoin or Articles.GuildBucks);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(RecalculateNotifications);
        UpdateOn<DispatcherEvents.OnDispatcherChanged>(RecalculateNotifications);
        UpdateOn<TrainEvents.OnTrainAdded>(RecalculateNotifications);
        UpdateOn<GuildEvents.OnGuildUpdated>(RecalculateNotifications);
        UpdateOn<GuildEvents.OnGuildLeft>(RecalculateNotifications);
        UpdateOn<MarketEvents.OnMarketOfferPurchased>(RecalculateNotifications);
        UpdateOn<ShopEvents.OnOfferContainerBought>(RecalculateNotifications);
        UpdateOn<ShopEvents.OnSpecialOfferReceived>(RecalculateNotifications);
        UpdateOn<ShopEvents.OnSpecialOfferPurchased>(RecalculateNotifications);
        Schedule(WatchTime, 1, 1);
    }

    /// <summary>Registers a shop for badges. Called again when its market has changed.</summary>
    public void RegisterShop(ShopId id)
    {
        if (!id.IsValid) return;
        _registeredShops.Remove(id);
        _registeredShops.Add(id);
        Recalculate();
    }

    public void Recalculate() => ScheduleOnNextTick(RecalculateNotifications);

    public bool HasSeen(string badge) => _seenOffers.Contains(badge);
    public void MarkOfferSeen(ShopId shopId, int offerId) => MarkSeen(ShopNotification.EncodeOfferNotificationId(shopId, offerId));

    public void MarkSeen(string badge)
    {
        if (!_offers.Contains(badge) || _free.Contains(badge) || !_seenOffers.Add(badge)) return;
        Context.GameNotifications.MarkAsSeen(badge);
        SaveSeenOffers();
        Recalculate();
    }

    void WatchTime()
    {
        if (Context.ServerTime >= _nextChange) RecalculateNotifications();
    }

    void RecalculateNotifications()
    {
        if (Context.GetModel<IPlayerModel>().Level < MinLevelForNotifications) return;
        string[] before = [.. _offers];
        _offers.Clear();
        _nextChange = DateTime.MaxValue;
        _free = [.. GetFreeContainers()];
        _seenOffers.ExceptWith(_free);
        foreach (var shops in _registeredShops.GroupBy(static shop => shop.ContentCategory))
            Context.GameNotifications.Set(ShopNotification.EncodeShopContentCategoryNotificationId(shops.Key), shops.Sum(Evaluate));
        Context.GameNotifications.Set(Notification.ContainerOffer, _free.Count);
        Evaluate(GetReadyStages().Select(ShopNotification.EncodeStagedOfferNotificationId));
        Evaluate(GetJourneys().Select(ShopNotification.EncodeJourneyOfferNotificationId));
        foreach (string gone in before.Except(_offers)) Context.GameNotifications.MarkAsSeen(gone);
        if (_seenOffers.RemoveWhere(badge => !_offers.Contains(badge)) > 0) SaveSeenOffers();
    }

    int Evaluate(ShopId shop)
    {
        string badge = ShopNotification.EncodeShopNotificationId(shop);
        if (Context.GetModel<IMarketModel>().GetById(shop.MarketId) is { } market) ForgetLastRound(badge, market);
        int count = Evaluate(GetOffers(shop).Select(offer => ShopNotification.EncodeOfferNotificationId(shop, offer)));
        Context.GameNotifications.Set(badge, count);
        return count;
    }

    /// <summary>Updates these badges, and returns how many of them are new.</summary>
    int Evaluate(IEnumerable<string> badges)
    {
        int count = 0;
        foreach (string badge in badges.Where(_offers.Add))
        {
            Context.GameNotifications.Set(badge, HasSeen(badge) ? 0 : 1);
            count += Context.GameNotifications.Get(badge);
        }
        return count;
    }

    void ForgetLastRound(string shopBadge, MarketData market)
    {
        string round = $"{market.Id}/{market.ExpiresAt.Ticks}";
        if (_rounds.GetValueOrDefault(shopBadge) == round) return;
        _rounds[shopBadge] = round;
        _seenOffers.RemoveWhere(badge => badge.StartsWith(shopBadge + "_", StringComparison.Ordinal));
        Context.Storage.Save(StorageKeys.RegisteredMarkets, _rounds);
        SaveSeenOffers();
    }

    void SaveSeenOffers() => Context.Storage.Save(StorageKeys.SeenOffers, _seenOffers.ToList());
}
