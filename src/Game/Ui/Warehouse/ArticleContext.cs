namespace Hollowmere.Ui;

/// <summary>From where the player asked for an article.</summary>
public static class ArticleContext
{
    public const string BuildingShop = "building shop";
    public const string BuildingSlot = "building slot";
    public const string EventContract = "event contract";
    public const string Factory = "factory";
    public const string Job = "job";
    public const string JobList = "job list";
    public const string ShipTrade = "ship trade";
    public const string Shop = "shop";
    public const string Track = "reward track";
    public const string TradeCenter = "union trade center";
    public const string TrainFleet = "train fleet";
    public const string Warehouse = "warehouse";
}
