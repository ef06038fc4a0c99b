namespace Hollowmere.Ui;

/// <param name="Article">And how much of it is needed.</param>
/// <param name="ArticleContext">Where it was asked for: one of <see cref="ArticleContext"/>.</param>
[PopupData(PopupIds.Article)]
public readonly record struct ArticleParameters(Article Article, string? ArticleContext = null)
{
    /// <summary>Nothing can be done with it.</summary>
    public bool IsReadOnly { get; init; }

    /// <summary>Shows what the player has, also when he has enough.</summary>
    public bool ForceOwnedContent { get; init; }
}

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
