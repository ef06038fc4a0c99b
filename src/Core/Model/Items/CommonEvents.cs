/*
 * Describes a purchase paid with an article, as an event that pairs the price with a string
 * telling what was bought. The strings come from the nested constants, which separate buying,
 * upgrading, speeding up and instant replacement, and also city buildings from other buildings.
 * The event takes a plain string, so the compiler does not hold callers to that list.
 */
namespace Hollowmere.Models;

public static class CommonEvents
{
    /// <param name="ItemName">What was bought: one of <see cref="CommonEvents.ItemName"/>.</param>
    public readonly record struct OnSpendVirtualCurrency(Article Price, string ItemName) : IEvent;

    /// <summary>
    /// Shares its name with the event's ItemName property, so inside the event the bare name means
    /// the property and the constants need the qualified CommonEvents.ItemName.
    /// </summary>
    public static class ItemName
    {
        /// <summary>
        /// Constants are compiled into the assemblies that use them, so after a value changes,
        /// those must be rebuilt or they keep sending the old string.
        /// </summary>
        public const string CityBuilding = "city_building";
        public const string CityBuildingUpgrade = "city_building_upgrade";
        public const string CityParcel = "city_parcel";
        public const string Building = "building";
        public const string BuildingUpgrade = "building_upgrade";
        public const string FactoryProduct = "factory_product";
        public const string BuyContainer = "buy_container";
        public const string BuyDailyOffer = "buy_daily_offer";
        public const string BuyFactorySlot = "buy_factory_slot";
        public const string BuyTicket = "buy_ticket";
        public const string BuyTemporaryDispatcher = "buy_temporary_dispatcher";
        public const string BuyPermanentDispatcher = "buy_permanent_dispatcher";
        public const string BuySpecialOffer = "buy_special_offer";
        public const string BuyGoldOffer = "buy_gold_offer";
        public const string BuyMarketOffer = "buy_market_offer";
        public const string UpgradeWarehouse = "upgrade_warehouse";
        public const string SpeedUpTrain = "speed_up_train";
        /// <summary>
        /// Differs from the next value, which stands for the contract list instead of a single
        /// contract; swapping the two would still compile.
        /// </summary>
        public const string SpeedUpContract = "speed_up_contract";
        public const string SpeedUpContractList = "speed_up_contract_list";
        public const string SpeedUpCityUpgradeTask = "speed_up_city_upgrade_task";
        public const string SpeedUpUpgradeTask = "speed_up_upgrade_task";
        public const string SpeedUpFactoryProduct = "speed_up_factory_product";
        public const string ReplaceJobInstantly = "replace_job_instantly";
        public const string ReplaceCityUpgradeTaskInstantly = "replace_city_upgrade_task_instantly";
        public const string ReplaceUpgradeTaskInstantly = "replace_upgrade_task_instantly";
        public const string ReplaceContractInstantly = "replace_contract_instantly";
        public const string ReplaceTaskInstantly = "replace_task_instantly";
    }
}
