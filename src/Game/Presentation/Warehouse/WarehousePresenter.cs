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
        UpdateOn<WarehouseEvents.OnArticleChanged>(
            RecalculateWarehouseNotification,
            e => Warehouse.GetNextLevelDefinition()?.UpgradePrice.Any(article => article.Id == e.ArticleId) == true);
    }

    void RecalculateWarehouseNotification()
    {
        bool canUpgrade = Warehouse.GetNextLevelDefinition() is { } next
            && Context.GetModel<ICityLoopModel>().Population >= next.RequiredPopulationLimit
            && Warehouse.HasEnough(next.UpgradePrice);
        Context.GameNotifications[Notification.WarehouseUpgrade] = canUpgrade ? 1 : 0;
    }
}
