namespace Hollowmere.Models.Shop;

/// <summary>The kinds of special offers that have a tab of their own. The tab is only shown while one of them is running.</summary>
public static class SpecialOfferPlacement
{
    public const string SkipAd = "skip_ad";
    public const string AdventureTickets = "ticket";
    public const string AdventureConsumable = "consumable";
    public const string TrainTrisOffers = "tt_offer";
    public const string TrainTrisTickets = "tt_ticket";
    public const string TrainTrisConsumable = "tt_consumable";
    public const string TrainTrisTradeHub = "tt_trade_hub";

    static readonly Dictionary<int, string> ByTab = new()
    {
        [7] = SkipAd,
        [210] = AdventureTickets,
        [211] = AdventureConsumable,
        [402] = TrainTrisOffers,
        [403] = TrainTrisTickets,
        [404] = TrainTrisConsumable,
        [405] = TrainTrisTradeHub,
    };

    public static bool IsShopPlacement(string? placement) => placement is not null && ByTab.ContainsValue(placement);

    /// <summary>Returns the kind of special offers that a tab shows; empty for all other tabs.</summary>
    public static string GetPlacement(ShopCategoryDefinition definition) => ByTab.GetValueOrDefault(definition.TabId, "");
}
