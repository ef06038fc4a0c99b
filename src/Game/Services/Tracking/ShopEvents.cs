namespace Hollowmere.Services;

/// <summary>Sent when the player opens offers. Each kind of offers has members of its own.</summary>
[DwhEvent("shop_open")]
public record ShopOpenEvent(string Type) : DwhEventBase
{
    public const string SaleType = "sale", ContainersType = "containers", GemOfferType = "gem_offer", DispatchersType = "dispatchers",
        MarketType = "market", MiniShopGemType = "mini_shop_gem", SpecialOfferType = "special_offer", EventRewardsType = "event_rewards",
        ContainerDetailType = "container_detail", SpecialOfferContainerDetailType = "special_offer_container_detail",
        EventPassDetailType = "event_pass_detail", EPOfferDetailType = "ep_offer_detail", RegionPassDetailType = "region_pass_detail";

    public static ShopOpenEvent CreateSale(IEnumerable<string> referenceIds, IEnumerable<int> offerIds) =>
        new ShopOpenReferenceAndOfferIdsEvent(SaleType, [.. referenceIds], [.. offerIds]);

    public static ShopOpenEvent CreateDispatcher(IEnumerable<int> temporaryIds, int permanentLevel, IEnumerable<string> referenceIds) =>
        new ShopOpenDispatchersEvent(DispatchersType, [.. temporaryIds], permanentLevel, [.. referenceIds]);

    public static ShopOpenEvent CreateContainers(IEnumerable<int> ids) => new ShopOpenIdsEvent(ContainersType, [.. ids]);
    public static ShopOpenEvent CreateGemOffer(IEnumerable<string> referenceIds) => Of(GemOfferType, referenceIds);
    public static ShopOpenEvent CreateMarket(string marketId) => new ShopOpenMarketEvent(MarketType, marketId);
    public static ShopOpenEvent CreateMiniShopGemOffer(IEnumerable<string> referenceIds) => Of(MiniShopGemType, referenceIds);
    public static ShopOpenEvent CreateSpecialOffer(string referenceId) => new ShopOpenReferenceIdEvent(SpecialOfferType, referenceId);
    public static ShopOpenEvent CreateEventRewards(IEnumerable<string> referenceIds) => Of(EventRewardsType, referenceIds);
    public static ShopOpenEvent CreateContainerDetail(int id) => new ShopOpenIdEvent(ContainerDetailType, id);
    public static ShopOpenEvent CreateEventPassDetail(IEnumerable<string> referenceIds) => Of(EventPassDetailType, referenceIds);
    public static ShopOpenEvent CreateEPOfferDetail(string referenceId) => new ShopOpenReferenceIdEvent(EPOfferDetailType, referenceId);
    public static ShopOpenEvent CreateRegionPassDetail(IEnumerable<string> referenceIds) => Of(RegionPassDetailType, referenceIds);

    public static ShopOpenEvent CreateSpecialOfferContainerDetail(string referenceId) =>
        new ShopOpenReferenceIdEvent(SpecialOfferContainerDetailType, referenceId);

    static ShopOpenReferenceIdsEvent Of(string type, IEnumerable<string> referenceIds) => new(type, [.. referenceIds]);
}

[DwhEvent("shop_open")]
public sealed record ShopOpenIdEvent(string Type, int Id) : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenIdsEvent(string Type, List<int> Ids) : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenReferenceIdEvent(string Type, string ReferenceId) : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenReferenceIdsEvent(string Type, List<string> ReferenceIds) : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenReferenceAndOfferIdsEvent(string Type, List<string> ReferenceIds, List<int> OfferIds) : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenDispatchersEvent(string Type, List<int> TemporaryIds, int PermanentLevel, List<string> ReferenceIds)
    : ShopOpenEvent(Type);

[DwhEvent("shop_open")]
public sealed record ShopOpenMarketEvent(string Type, string MarketId) : ShopOpenEvent(Type);

/// <summary>The offers that are open, and since when.</summary>
public sealed record ShopEventData(ShopOpenEvent ShopEvent, DateTime Time);

/// <param name="Type">The type of the event with which the offers were opened.</param>
/// <param name="Duration">How long the offers were open, in milliseconds.</param>
[DwhEvent("shop_close")]
public sealed record ShopCloseEvent(string Type, int Duration) : DwhEventBase;

public sealed partial class QorinDwhEventTracking
{
    ShopEventData? _openShop;

    /// <summary>Reports that offers were opened, and closes those that were open before.</summary>
    public void SendShopOpen(ShopOpenEvent dwhEvent)
    {
        SendShopClose();
        _openShop = new(dwhEvent, Clock.Utc);
        Send(dwhEvent);
    }

    public void SendShopClose()
    {
        if (_openShop is var (shop, time)) Send(new ShopCloseEvent(shop.Type, (int)(Clock.Utc - time).TotalMilliseconds));
        _openShop = null;
    }
}
