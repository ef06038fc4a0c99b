namespace Hollowmere.Services;

/// <summary>Sent when the player opens offers. Each kind of offers sets the members that apply to it; the others are not sent.</summary>
[DwhEvent("shop_open")]
public sealed record ShopOpenEvent(string Type) : DwhEventBase
{
    public int? Id { get; init; }
    public List<int>? Ids { get; init; }
    public string? ReferenceId { get; init; }
    public List<string>? ReferenceIds { get; init; }
    public List<int>? OfferIds { get; init; }
    public List<int>? TemporaryIds { get; init; }
    public int? PermanentLevel { get; init; }
    public string? MarketId { get; init; }

    public static ShopOpenEvent CreateSale(IEnumerable<string> referenceIds, IEnumerable<int> offerIds) =>
        Of("sale", referenceIds) with { OfferIds = [.. offerIds] };

    public static ShopOpenEvent CreateDispatcher(IEnumerable<int> temporaryIds, int permanentLevel, IEnumerable<string> referenceIds) =>
        Of("dispatchers", referenceIds) with { TemporaryIds = [.. temporaryIds], PermanentLevel = permanentLevel };

    public static ShopOpenEvent CreateContainers(IEnumerable<int> ids) => new("containers") { Ids = [.. ids] };
    public static ShopOpenEvent CreateGemOffer(IEnumerable<string> referenceIds) => Of("gem_offer", referenceIds);
    public static ShopOpenEvent CreateMarket(string marketId) => new("market") { MarketId = marketId };
    public static ShopOpenEvent CreateMiniShopGemOffer(IEnumerable<string> referenceIds) => Of("mini_shop_gem", referenceIds);
    public static ShopOpenEvent CreateSpecialOffer(string referenceId) => Of("special_offer", referenceId);
    public static ShopOpenEvent CreateEventRewards(IEnumerable<string> referenceIds) => Of("event_rewards", referenceIds);
    public static ShopOpenEvent CreateContainerDetail(int id) => new("container_detail") { Id = id };
    public static ShopOpenEvent CreateSpecialOfferContainerDetail(string referenceId) => Of("special_offer_container_detail", referenceId);
    public static ShopOpenEvent CreateEventPassDetail(IEnumerable<string> referenceIds) => Of("event_pass_detail", referenceIds);
    public static ShopOpenEvent CreateEPOfferDetail(string referenceId) => Of("ep_offer_detail", referenceId);
    public static ShopOpenEvent CreateRegionPassDetail(IEnumerable<string> referenceIds) => Of("region_pass_detail", referenceIds);

    static ShopOpenEvent Of(string type, string referenceId) => new(type) { ReferenceId = referenceId };
    static ShopOpenEvent Of(string type, IEnumerable<string> referenceIds) => new(type) { ReferenceIds = [.. referenceIds] };
}

/// <param name="Type">The type of the event with which the offers were opened.</param>
/// <param name="Duration">In milliseconds.</param>
[DwhEvent("shop_close")]
public sealed record ShopCloseEvent(string Type, int Duration) : DwhEventBase;

public sealed partial class QorinDwhEventTracking
{
    (string Type, DateTime Time)? _openShop;

    /// <summary>Reports that offers were opened, and closes those that were open before.</summary>
    public void SendShopOpen(ShopOpenEvent dwhEvent)
    {
        SendShopClose();
        _openShop = (dwhEvent.Type, Clock.Utc);
        Send(dwhEvent);
    }

    public void SendShopClose()
    {
        if (_openShop is var (type, time)) Send(new ShopCloseEvent(type, (int)(Clock.Utc - time).TotalMilliseconds));
        _openShop = null;
    }
}
