namespace Hollowmere.Presentation;

/// <summary>
/// Counts the offers that are worth a badge and that the player has not seen. An offer that is no longer worth a badge also no longer
/// counts as seen, so that it is new when it returns: a free container after its cooldown, or a container for keys when the player has
/// enough keys again.
/// </summary>
public sealed class ShopNotificationPresenter : ManagerBase
{
    public const int MinLevelForNotifications = 4;

    const string LogTag = "ShopNotifications";

    readonly HashSet<ShopId> _registeredShops = [], _shopsPendingRecalculation = [];
    readonly Dictionary<ShopId, int> _unseenOfferCounts = [];
    readonly HashSet<string> _seenOffers = [];

    /// <summary>The badges of all offers that were worth one at the last update, by the badge of their shop or by their kind.</summary>
    readonly Dictionary<string, HashSet<string>> _offers = [];

    readonly ContainerNotificationHandler _containers = new();
    readonly DispatcherNotificationHandler _dispatchers = new();
    readonly SpecialOfferNotificationHandler _specialOffers = new();

    /// <summary>
    /// For each shop, by its badge: the id and the expiry of its market at the last update. When these change, all offers count as new.
    /// </summary>
    Dictionary<string, string> _rounds = [];

    public JourneyNotificationsHandler Journeys { get; } = new();

    /// <summary>Whether the player can get a container without gems.</summary>
    public bool HasContainer => _containers.GetOffers(ContentCategory.Regular).Any();

    int Level => Context.GetModel<IPlayerModel>().Level;

    IEnumerable<ShopNotificationsHandler> Handlers =>
        field ??= [_containers, _dispatchers, new StagedNotificationsHandler(), Journeys, _specialOffers];

    public override void Init()
    {
        _seenOffers.UnionWith(Context.Storage.Load<List<string>>(StorageKeys.SeenOffers, []));
        _rounds = Context.Storage.Load(StorageKeys.RegisteredMarkets, _rounds);
        foreach (var handler in Handlers) handler.Init(Context, RemoveSeenOffer);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(RecalculateMarkets);
        UpdateOn<MarketEvents.OnMarketOfferPurchased>(RecalculateMarkets);
    }

    public override void Dispose()
    {
        foreach (var handler in Handlers) handler.Dispose();
        base.Dispose();
    }

    /// <summary>Registers a shop for badges. Called again when its market has changed.</summary>
    public void RegisterShop(ShopId id)
    {
        if (!id.IsValid) return;
        _registeredShops.Remove(id);
        _registeredShops.Add(id);
        RecalculateShop(id);
    }

    /// <summary>Ends the badges of a shop that has nothing to sell any more.</summary>
    public void RemoveShop(ShopId id)
    {
        if (!_registeredShops.Remove(id)) return;
        _shopsPendingRecalculation.Remove(id);
        _unseenOfferCounts[id] = SetBadges(ShopNotification.EncodeShopNotificationId(id), []);
        ScheduleOnNextTick(RecalculateNotifications);
    }

    /// <summary>Counts the offers of a shop again on the next tick.</summary>
    public void RecalculateShop(ShopId id)
    {
        if (!_registeredShops.TryGetValue(id, out var registered)) return;
        _shopsPendingRecalculation.Add(registered);
        ScheduleOnNextTick(RecalculateNotifications);
    }

    public bool HasSeen(string badge) => _seenOffers.Contains(badge);
    public bool HasSeen(ShopId shopId, int offerId) => HasSeen(ShopNotification.EncodeOfferNotificationId(shopId, offerId));
    public void MarkOfferSeen(ShopId shopId, int offerId) => MarkSeen(ShopNotification.EncodeOfferNotificationId(shopId, offerId));

    public void MarkSeen(string badge)
    {
        if (IsFree(badge)) return;
        if (!_offers.Values.Any(offers => offers.Contains(badge)) || !_seenOffers.Add(badge)) return;
        Context.GameNotifications.MarkAsSeen(badge);
        ScheduleOnNextTick(SaveSeenOffers);
        foreach (var shop in _registeredShops)
            if (badge.StartsWith(ShopNotification.EncodeShopNotificationId(shop) + "_", StringComparison.Ordinal)) RecalculateShop(shop);
    }

    /// <summary>Makes an offer count as new again.</summary>
    public void RemoveSeenOffer(string badge)
    {
        if (_seenOffers.Remove(badge)) ScheduleOnNextTick(SaveSeenOffers);
    }

    /// <summary>Updates the badges of a shop or a kind of offers, and returns how many of them are new.</summary>
    public int SetBadges(string group, IEnumerable<string> badges)
    {
        HashSet<string> now = [.. badges];
        foreach (string gone in _offers.GetValueOrDefault(group)?.Except(now) ?? [])
        {
            Context.GameNotifications.MarkAsSeen(gone);
            Context.GameNotifications.MarkAsSeen(ShopNotification.EncodeGiftNotificationId(gone));
        }
        _offers[group] = now;
        if (_seenOffers.RemoveWhere(badge => badge.StartsWith(group + "_", StringComparison.Ordinal) && !now.Contains(badge)) > 0)
            ScheduleOnNextTick(SaveSeenOffers);
        foreach (string badge in now) Context.GameNotifications.Set(badge, HasSeen(badge) ? 0 : 1);
        return now.Count(badge => !HasSeen(badge));
    }

    void RecalculateMarkets()
    {
        foreach (var shop in _registeredShops.Where(static shop => shop.HasMarket)) RecalculateShop(shop);
    }

    void RecalculateNotifications()
    {
        if (Level < MinLevelForNotifications) return;
        foreach (var shop in _shopsPendingRecalculation)
        {
            string badge = ShopNotification.EncodeShopNotificationId(shop);
            var offers = GetOffers(shop, badge).Select(offer => ShopNotification.EncodeOfferNotificationId(shop, offer));
            Context.GameNotifications.Set(badge, _unseenOfferCounts[shop] = SetBadges(badge, offers));
        }
        _shopsPendingRecalculation.Clear();
        foreach (var shops in _unseenOfferCounts.GroupBy(static one => one.Key.ContentCategory, static one => one.Value))
            Context.GameNotifications.Set(ShopNotification.EncodeShopContentCategoryNotificationId(shops.Key), shops.Sum());
        int gifts = 0;
        foreach (var shop in _registeredShops)
        {
            string badge = ShopNotification.EncodeShopNotificationId(shop);
            int count = 0;
            foreach (string offer in _offers.GetValueOrDefault(badge) ?? [])
            {
                int gift = IsFree(offer) ? 1 : 0;
                Context.GameNotifications.Set(ShopNotification.EncodeGiftNotificationId(offer), gift);
                count += gift;
            }
            Context.GameNotifications.Set(ShopNotification.EncodeGiftNotificationId(badge), count);
            if (shop.ContentCategory == ContentCategory.Regular) gifts += count;
        }
        Context.GameNotifications.Set(Notification.ShopGift, gifts);
    }

    IEnumerable<int> GetOffers(ShopId shop, string badge)
    {
        int tab = int.Parse(shop.Id!, CultureInfo.InvariantCulture);
        if (Context.Definitions.Find<ShopCategoryDefinition>(tab)?.IsAvailable(Level) != true) return [];
        switch (tab)
        {
            case var _ when shop.HasMarket: return GetMarketOffers(shop, badge);
            case ShopCategory.SpecialOffer: return _specialOffers.GetOffers();
            case ShopCategory.Container: return _containers.GetOffers(shop.ContentCategory);
            case ShopCategory.GuildDispatcher when Context.GetModel<IGuildModel>().Current == null: return [];
            case ShopCategory.Dispatcher or ShopCategory.GuildDispatcher: return _dispatchers.GetOffers(shop.ContentCategory);
            default:
                Log.Error($"Unhandled shop '{shop}'.", LogTag);
                return [];
        }
    }

    /// <summary>Returns the offers of a market that are not sold out.</summary>
    IEnumerable<int> GetMarketOffers(ShopId shop, string badge)
    {
        if (Context.GetModel<IMarketModel>().GetById(shop.MarketId) is not { } market)
        {
            Log.Warning($"No market found for shop {shop}.", LogTag);
            return [];
        }
        ForgetLastRound(badge, market);
        return market.HasExpired(Context.ServerTime)
            ? []
            : market.Offers.Where(static offer => offer.IsPurchasable()).Select(static offer => offer.Slot);
    }

    /// <summary>Whether a badge belongs to something free that can be taken now. It stays even if the player has seen it.</summary>
    bool IsFree(string badge) => Handlers.Any(handler => handler.IsFree(badge)) || IsGift(badge);

    /// <summary>Whether a badge belongs to a market's free offer that can be taken now.</summary>
    bool IsGift(string badge)
    {
        var now = Context.ServerTime;
        return _registeredShops.Where(static shop => shop.HasMarket).Any(shop =>
            Context.GetModel<IMarketModel>().GetById(shop.MarketId) is { } market && market.IsPurchasable(now) == PurchasableState.OK
            && market.Offers.Any(offer => ShopNotification.EncodeOfferNotificationId(shop, offer.Slot) == badge
                && offer.PurchasableAt <= now && offer.Prices.All(static price => price.IsFree())));
    }

    void ForgetLastRound(string shopBadge, MarketData market)
    {
        string round = $"{market.Id}/{market.ExpiresAt.Ticks}";
        if (_rounds.GetValueOrDefault(shopBadge) == round) return;
        _rounds[shopBadge] = round;
        _seenOffers.RemoveWhere(badge => badge.StartsWith(shopBadge + "_", StringComparison.Ordinal));
        Context.Storage.Save(StorageKeys.RegisteredMarkets, _rounds);
        ScheduleOnNextTick(SaveSeenOffers);
    }

    void SaveSeenOffers() => Context.Storage.Save(StorageKeys.SeenOffers, _seenOffers.ToList());
}
