/*
 * Asks WarehouseUpgradeNotification again on the tick after Init and whenever the warehouse, the
 * population or a relevant article changes.
 */
namespace Hollowmere.Presentation;

/// <summary>Updates the badge that shows whether the warehouse can be upgraded.</summary>
public sealed class WarehousePresenter : ManagerBase
{
    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();

    public override void Init()
    {
        ScheduleOnNextTick(RecalculateWarehouseNotification);
        UpdateOn<WarehouseEvents.OnWarehouseChanged>(RecalculateWarehouseNotification);
        UpdateOn<CityModelEvents.OnPopulationChanged>(RecalculateWarehouseNotification);
        // Only articles in the next level's price matter. Without a next level, the comparison is
        // null == true, hence false, and the event is ignored.
        UpdateOn<WarehouseEvents.OnArticleChanged>(
            RecalculateWarehouseNotification,
            e => Warehouse.GetNextLevelDefinition()?.UpgradePrice.Any(article => article.Id == e.ArticleId) == true);
    }

    void RecalculateWarehouseNotification() =>
        Context.GameNotifications[Notification.WarehouseUpgrade] = WarehouseUpgradeNotification.ShouldShow(Context) ? 1 : 0;
}
