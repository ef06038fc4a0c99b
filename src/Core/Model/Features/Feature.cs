namespace Hollowmere.Models.Features;

/// <summary>The features that code knows by name. Content may name more.</summary>
public static class Feature
{
    public const string NewGooglePayments = "new_google_payments";
    public const string AllowChinese = "allow_chinese";
    public const string NoSpecialOfferPopups = "no_special_offer_popups";
    public const string AutoClaimPaymentsOnInit = "auto_claim_payments_on_init";
    public const string JobBypass = "job_bypass";
    public const string JobSimply = "job_simply";
    public const string Station = "your_station";
    public const string Depot = "depot";
    public const string Shop = "shop";
    public const string CityShop = "city_shop";
    public const string MessageBoard = "message_board";
    public const string Event = "event";
    public const string EventFactories = "event_factories";
    public const string Achievements = "achievements";
    public const string OfferWall = "offer_wall";
    public const string CityLoop = "city_loop";
    public const string ShipLoop = "ship_loop";
    public const string Guilds = "guilds";
    public const string Seasons = "seasons";
    public const string RegionProgressionMap = "region_progression_map";
    public const string TownOrders = "town_orders";
    public const string LuckyWheel = "lucky_wheel";
    public const string LogisticsCenter = "logistics_center";
    public const string PassengerStation = "passenger_station";
    public const string InterstitialAds = "interstitial_ads";
    public const string OrvelId = "orvel_id";
    public const string OrvelIdOnboarding = "orvel_id_onboarding";
    public const string WebGuestPlay = "web_guest_play";
    public const string WebGiftCode = "web_gift_code";
    public const string RailRush = "rail_rush";
    public const string BonusCoins = "bonus_coins";
    public const string SpeedUpTrain = "speedup_train";
    public const string FactoryArticlesForGems = "factory_articles_for_gems";
}

public static class FeatureEvents
{
    public readonly record struct OnFeatureToggled(string Feature, bool IsOn) : IEvent;
}
