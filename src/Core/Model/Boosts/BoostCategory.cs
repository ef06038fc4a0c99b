namespace Hollowmere.Models.Boosts;

/// <summary>The game values that boosts change. What a boost's affected ids mean follows from the category.</summary>
public static class BoostCategory
{
    public const string Article = "article";
    public const string ArticleCategory = "article_type";
    public const string FactoryProductAmount = "factory_product_amount";
    public const string FactoryProductionTime = "factory_production_time";
    public const string TrainPower = "train_power";
    public const string TrainPowerEra = "train_power_era";
    public const string TrainPowerSpecific = "train_power_specific";
    public const string TrainPowerContentCategory = "train_power_content_category";
    public const string WarehouseCapacity = "warehouse_capacity";
    public const string JobDuration = "train_time_job_in_region_category";
    public const string DestinationDuration = "train_time_destination_in_region_category";
    public const string DestinationIncome = "destination_income";
    public const string TicketGeneratingTime = "ticket_generating_time";
    public const string TicketGeneratingCapacity = "ticket_generating_capacity";
    public const string SkipAd = "skip_ad";
}
