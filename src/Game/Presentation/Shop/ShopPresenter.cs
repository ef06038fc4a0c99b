namespace Hollowmere.Presentation;

/// <summary>Knows what the shops have for this player now.</summary>
public sealed partial class ShopPresenter : ManagerBase
{
    const string Settings = "shop", DailyMarketKey = "daily_market_id";
    const int DefaultPriorityLevels = 10;

    static readonly int[] TabsWithBadge =
        [ShopCategory.Daily, ShopCategory.GuildWeekly, ShopCategory.GuildDaily, ShopCategory.GuildContainer];

    readonly HashSet<string> _missingMarkets = [];

    /// <summary>The video reward whose video plays now; 0 without one.</summary>
    int _playingVideo;

    /// <summary>Whether there is a store. Without one, nothing that costs money is shown.</summary>
    public bool HasStore => Context.Payments.IsInitialized;

    IShopModel Shop => Context.GetModel<IShopModel>();
    IDispatcherModel Dispatchers => Context.GetModel<IDispatcherModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    public override void Init()
    {
        var markets = Context.GetManager<MarketPresenter>()!;
        string dailyMarket = Context.Definitions.GetSetting(Settings, DailyMarketKey).Get("");
        markets.RegisterMarket(ShopCategory.Daily, _ => Shop.Daily);
        markets.RegisterMarket(ShopCategory.DailyMarket, _ => dailyMarket);
        markets.RegisterMarket(ShopCategory.Gold, _ => ResolveGoldMarket());
        foreach (int tab in (int[])[ShopCategory.SpecialOffer, ShopCategory.Container, ShopCategory.Dispatcher])
            Context.ShopNotifications.RegisterShop(new(tab, ContentCategory.Regular, null));
        RegisterMarkets();
        UpdateOn<MarketEvents.OnMarketChanged>(RegisterMarkets);
        RegisterEvent<VideoButtonEvents.OnShowVideo>(e => _playingVideo = e.Category);
        RegisterEvent<VideoButtonEvents.OnVideoClosed>(e => _playingVideo = 0);
        Schedule(RefreshMarkets, 1, 1);
    }

    /// <summary>Returns the tabs that are open to the player and have something to show, in their order.</summary>
    public IEnumerable<ShopCategoryDefinition> GetVisibleCategories(int contentCategory, int eventId) =>
        (Context.Definitions.Get<ShopCategoryDefinition>(row => row.ContentCategory == contentCategory) ?? [])
        .Where(row => row.IsAvailable(Level) && HasContent(row, eventId))
        .OrderByDescending(static row => row.Priority);

    public bool HasContent(ShopCategoryDefinition category, int eventId)
    {
        if (category.TabId == ShopCategory.Daily && Level < Shop.DailyOfferMinLevel) return false;
        if (category.TabId == ShopCategory.SpecialOffer || SpecialOfferPlacement.GetPlacement(category) != "")
            return GetSpecialOffers(category, eventId).Count > 0;
        if (category.TabId == ShopCategory.GuildDispatcher) return Context.GetModel<IGuildModel>().Current != null;
        if (!ShopCategory.IsMarket(category.TabId)) return true;
        if (GetMarket(category.TabId) is not { } market)
        {
            ReportMissing(category.TabId);
            return false;
        }
        bool keepsSoldOut = category.TabId is not (ShopCategory.Daily or ShopCategory.GuildWeekly or ShopCategory.GuildDaily);
        return market.Offers.Count > 0 && (keepsSoldOut || market.IsPurchasable(Context.ServerTime) != PurchasableState.ShopSoldOut);
    }

    public MarketData? GetMarket(int shopCategory) => FindMarket(Context.GetManager<MarketPresenter>()!.GetFromShopCategory(shopCategory));

    /// <summary>Reports, once, that a tab is hidden because its market doesn't exist. Some tabs have no market's id yet.</summary>
    void ReportMissing(int shopCategory)
    {
        string? id = Context.GetManager<MarketPresenter>()!.GetFromShopCategory(shopCategory);
        if (!string.IsNullOrEmpty(id) && _missingMarkets.Add(id)) Log.Error($"Market id={id} not found", "MarketCategory");
    }

    /// <summary>
    /// Requests a new market from the server if this one has expired. An expired market stays while a video plays that may pay for one of
    /// its offers.
    /// </summary>
    public void RefreshIfExpired(MarketData? market)
    {
        if (market is not { RefreshRequested: false } || !market.HasExpired(Context.ServerTime)) return;
        if (_playingVideo == 0 || _playingVideo != market.Definition.VideoRewardId) Context.ProcessCommand(new RefreshMarketData(market.Id));
    }

    /// <summary>Returns the active special offers that match and have something that the player can buy here.</summary>
    public List<SpecialOfferData> GetSpecialOffers(Predicate<SpecialOfferData> predicate)
    {
        var offers = new List<SpecialOfferData>();
        Shop.GetAvailableSpecialOffers(offers, Context.ServerTime);
        offers.RemoveAll(offer => !predicate(offer) || !GetShownPacks(offer).Any(static pack => pack.IsAvailable));
        return offers;
    }

    public List<SpecialOfferData> GetSpecialOffers(ShopCategoryDefinition category, int eventId)
    {
        string placement = SpecialOfferPlacement.GetPlacement(category);
        return GetSpecialOffers(offer =>
            placement == "" ? offer.IsGeneral() : offer.Definition.Placement == placement && offer.Definition.EventId == eventId);
    }

    /// <summary>Returns when packs will appear or expire, including those of offers that have nothing to show until then.</summary>
    public IEnumerable<DateTime> GetSpecialOfferChanges()
    {
        var offers = new List<SpecialOfferData>();
        Shop.GetAvailableSpecialOffers(offers, Context.ServerTime);
        return offers.SelectMany(static offer => offer.Packs.Select(offer.GetShownFrom).Append(offer.ExpiresAt));
    }

    public IEnumerable<SpecialOfferPack> GetShownPacks(SpecialOfferData offer) =>
        offer.Packs.Where(pack => offer.GetShownFrom(pack) <= Context.ServerTime && (HasStore || !pack.IsInApp));

    /// <summary>Returns when the pack can be taken without paying for it; DateTime.MaxValue if it can't.</summary>
    public DateTime GetFreeFrom(SpecialOfferData offer, SpecialOfferPack pack)
    {
        bool isFree = pack.Price.IsFree() || pack.Price.IsVideo() || pack.Price.Article.Id == SpecialOfferQuestionnaireModule.Demographic;
        if (!isFree || !pack.IsAvailable || !offer.IsUnlocked(pack)) return DateTime.MaxValue;
        var (shown, sold) = (offer.GetShownFrom(pack), offer.GetPurchasableAt(pack));
        return shown > sold ? shown : sold;
    }

    /// <summary>Whether the pack can be taken now without paying for it.</summary>
    public bool IsFree(SpecialOfferData offer, SpecialOfferPack pack) => GetFreeFrom(offer, pack) <= Context.ServerTime;

    /// <summary>Tells the server, once, that the player has seen the offer.</summary>
    public void Present(SpecialOfferData offer)
    {
        if (offer.Presented) return;
        Context.ProcessCommand(new SpecialOfferPresentedInput(offer.Definition.Id));
        Context.ShopNotifications.RecalculateShop(new(ShopCategory.SpecialOffer, ContentCategory.Regular, null));
    }

    public List<OfferGemDefinition> GetGemOffers() =>
        !HasStore ? [] : (Context.Definitions.Get<OfferGemDefinition>() ?? []).FindAll(offer =>
            offer.IsInApp && offer.IsValid(Context.ServerTime)
            && (offer.AbTestCategory is not { Length: > 0 } test
                || Context.GetModel<IAbTestModel>().GetVersion(test) == offer.AbTestVersion));

    public List<OfferContainerDefinition> GetAvailableOfferContainerDefinitions(int contentCategory, bool includeOnCooldown) =>
        (Context.Definitions.Get<OfferContainerDefinition>(row => row.ContentCategory == contentCategory) ?? [])
        .FindAll(offer => Shop.IsOfferContainerAvailable(offer.Id, Context.ServerTime, includeOnCooldown));

    /// <summary>Whether the shop has a container, now or after its cooldown, that may contain a matching train.</summary>
    public bool HasContainerWith(int contentCategory, Predicate<TrainDefinition> isMeant) =>
        GetAvailableOfferContainerDefinitions(contentCategory, includeOnCooldown: true).Exists(offer => MayHold(offer, isMeant));

    /// <summary>Whether a container may contain a matching train. False if the player has not reached its level.</summary>
    public bool MayHold(OfferContainerDefinition offer, Predicate<TrainDefinition> isMeant)
    {
        if (Context.GetModel<IPlayerModel>().Level < offer.LevelFrom) return false;
        var trains = new List<int>();
        offer.GetPossibleTrainIds(trains, Context.GameModel);
        return trains.Exists(id => isMeant(Context.Definitions.Get<TrainDefinition>(id)));
    }

    /// <summary>Returns, of the offers with the same containers, the one that is available first.</summary>
    public IEnumerable<OfferContainerDefinition> GetMostSuitableContainersPerOffer(int contentCategory) =>
        GetAvailableOfferContainerDefinitions(contentCategory, includeOnCooldown: true)
            .GroupBy(static offer => offer.ContainersRaw)
            .Select(offers => offers.MinBy(offer => Shop.GetContainerCooldown(offer, Context.ServerTime))!);

    public OfferContainerDefinition? GetMostSuitableContainerPerOffer(int contentCategory, string? contentOffer) =>
        GetMostSuitableContainersPerOffer(contentCategory).FirstOrDefault(offer => offer.ContainersRaw == contentOffer);

    public List<SpecialOfferData> GetDispatcherSpecialOffers() =>
        GetSpecialOffers(static offer => SpecialOfferShopElement.DispatcherElements.Contains(offer.Definition.ShopElement));

    /// <summary>Returns the packs of special offers that bring a dispatcher of this category.</summary>
    public IEnumerable<(SpecialOfferData Offer, SpecialOfferPack Pack, TemporaryDispatcherDefinition Dispatcher)> GetDispatcherPacks(
        int contentCategory) =>
        from offer in GetDispatcherSpecialOffers()
        from pack in GetShownPacks(offer)
        let kind = offer.Definition.ShopElement == SpecialOfferShopElement.Factory
            ? ItemCategory.EventDispatcher
            : ItemCategory.TemporaryDispatcher
        let hired = pack.Definition.Reward.First(kind) ?? pack.Definition.Reward.First(ItemCategory.EndlessDispatcher)
        let dispatcher = Context.Definitions.Find<TemporaryDispatcherDefinition>(hired?.Value ?? 0)
        where dispatcher?.ContentCategoryId == contentCategory
        select (offer, pack, dispatcher);

    public IEnumerable<TemporaryDispatcherDefinition> GetTemporaryDispatchers(int contentCategory) =>
        (Context.Definitions.Get<TemporaryDispatcherDefinition>(row => row.ContentCategoryId == contentCategory) ?? [])
        .OrderBy(static dispatcher => dispatcher.Ordering);

    /// <summary>Whether the next permanent dispatcher is listed first: if its level is close enough, or if all are hired.</summary>
    public bool IsPermanentDispatcherPrioritized(int contentCategory) =>
        Dispatchers.GetNextPermanent(contentCategory) is not { } next || next.LevelsFrom.DefaultIfEmpty().Min() <= Level
            + Context.Definitions.GetSetting("dispatcher", GameSettingKey.DispatcherPriorityLevelThreshold).Get(DefaultPriorityLevels);

    MarketData? FindMarket(string? id) => Context.GetModel<IMarketModel>().GetById(id);

    string? ResolveGoldMarket() =>
        FindMarket(Shop.Gold.OverrideMarketId) is { Offers.Count: > 0 } better && !better.HasExpired(Context.ServerTime)
            ? better.Id
            : FindMarket(Shop.Gold.MarketId)?.Id;

    void RegisterMarkets()
    {
        foreach (var (tab, id) in new[] { (ShopCategory.Daily, Shop.Daily), (ShopCategory.Gold, Shop.Gold.OverrideMarketId) })
        {
            if (FindMarket(id) != null) Context.ShopNotifications.RegisterShop(new(tab, ContentCategory.Regular, id));
            else Context.ShopNotifications.RemoveShop(new(tab, ContentCategory.Regular, id));
        }
    }

    /// <summary>Renews markets with a badge on time, so that it announces the new offers before the shop is opened.</summary>
    void RefreshMarkets()
    {
        foreach (int tab in TabsWithBadge) RefreshIfExpired(GetMarket(tab));
        RefreshIfExpired(FindMarket(Shop.Gold.OverrideMarketId));
    }
}

public sealed partial class PresentationContext
{
    public ShopPresenter Shop => GetManager<ShopPresenter>()!;
    public ShopNotificationPresenter ShopNotifications => GetManager<ShopNotificationPresenter>()!;
}
