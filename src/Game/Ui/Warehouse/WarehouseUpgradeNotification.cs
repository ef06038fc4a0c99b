namespace Hollowmere.Ui;

public static class WarehouseUpgradeNotification
{
    /// <summary>Returns whether the player has everything that the next level of the warehouse needs.</summary>
    public static bool ShouldShow(PresentationContext context)
    {
        var warehouse = context.GetModel<IWarehouseModel>();
        return warehouse.GetNextLevelDefinition() is { } next && warehouse.HasEnough(next.UpgradePrice)
            && context.GetModel<ICityLoopModel>().Population >= next.RequiredPopulationLimit;
    }
}
