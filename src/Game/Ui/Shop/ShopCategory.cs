namespace Hollowmere.Ui;

/// <summary>The tabs of the shops.</summary>
public static class ShopCategory
{
    public const int SpecialOffer = 1;
    public const int Daily = 2;
    public const int Container = 3;
    public const int Gem = 4;
    public const int Gold = 5;
    public const int Dispatcher = 6;
    public const int SkipAd = 7;
    public const int DailyMarket = 102;
    public const int AdventureTickets = 210;
    public const int AdventureConsumable = 211;
    public const int GuildWeekly = 300;
    public const int GuildContainer = 301;
    public const int GuildDispatcher = 302;
    public const int GuildDaily = 303;
    public const int TrainTrisOffers = 402;
    public const int TrainTrisTickets = 403;
    public const int TrainTrisConsumables = 404;
    public const int TrainTrisTradeHub = 405;

    public static int GetDispatcher(int contentCategory) => contentCategory == ContentCategory.Regular ? Dispatcher : GuildDispatcher;
    public static int Ticket(int eventId) => MiniGameEvents.TrainTris.Contains(eventId) ? TrainTrisTickets : AdventureTickets;
    public static int Consumable(int eventId) => MiniGameEvents.TrainTris.Contains(eventId) ? TrainTrisConsumables : AdventureConsumable;

    /// <summary>Whether a market of the server fills the tab.</summary>
    public static bool IsMarket(int tabId) => tabId is Daily or Gold or DailyMarket or GuildWeekly or GuildContainer or GuildDaily;
}
