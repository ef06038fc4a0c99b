namespace Hollowmere.Presentation;

/// <summary>Registers the tabs of the guild's shop for badges.</summary>
public sealed class GuildShopPresenter : ManagerBase
{
    static readonly (string Name, int Tab)[] Markets =
    [
        (GuildMarketCategory.Weekly, ShopCategory.GuildWeekly), (GuildMarketCategory.Daily, ShopCategory.GuildDaily),
        (GuildMarketCategory.Trains, ShopCategory.GuildContainer)
    ];

    public override void Init()
    {
        Context.ShopNotifications.RegisterShop(new(ShopCategory.GuildDispatcher, ContentCategory.Guild, null));
        RegisterMarkets();
        UpdateOn<MarketEvents.OnMarketChanged>(RegisterMarkets);
        UpdateOn<GuildEvents.OnGuildShopInitialized>(RegisterMarkets);
    }

    void RegisterMarkets()
    {
        foreach (var (name, tab) in Markets)
            if (Context.GetModel<IGuildModel>().GetShop(name) is { Length: > 0 } market)
                Context.ShopNotifications.RegisterShop(new(tab, ContentCategory.Guild, market));
    }
}
