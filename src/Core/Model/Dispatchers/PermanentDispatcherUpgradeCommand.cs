namespace Hollowmere.Models.Dispatchers;

/// <summary><c>UpgradeArticleId</c> selects one of the prices of the next level.</summary>
public record struct PermanentDispatcherUpgradeInput(int ContentCategory, int UpgradeArticleId) : ICommandInputData;

[Command("PermanentDispatcher:Upgrade")]
public sealed class PermanentDispatcherUpgradeCommand : CommandBase<GameModelContext, PermanentDispatcherUpgradeInput>
{
    protected override ICommandOutputData? Execute(PermanentDispatcherUpgradeInput data)
    {
        var dispatchers = Context.Get<DispatcherModel>();
        var warehouse = Context.Get<WarehouseModel>();
        if (FindPrice(dispatchers.GetOrCreate(data.ContentCategory).PermanentLevel, data) is not { } price) return null;
        if (!warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        dispatchers.UpgradePermanent(data.ContentCategory);
        if (price.Id == Articles.Gems)
            Context.EventAggregator.TriggerAsync(
                new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.BuyPermanentDispatcher));
        return CommandOutput.Server;
    }

    /// <summary>
    /// Returns null at the last level, if there is no price in this article, and if the player's level is too low for it.
    /// </summary>
    Article? FindPrice(int level, PermanentDispatcherUpgradeInput data)
    {
        int category = data.ContentCategory;
        var rows = Context.Definitions.Get<OfferPermanentDispatcherDefinition>(row => row.ContentCategory == category) ?? [];
        if (level >= rows.Count) return null;

        var next = rows[level];
        for (int i = 0; i < next.PriceArticles.Count; i++)
        {
            if (next.PriceArticles[i].Id != data.UpgradeArticleId) continue;
            bool isOpen = next.LevelsFrom.Count == 0 || next.LevelsFrom[i] <= Context.GetReadOnly<IPlayerModel>().Level;
            return isOpen ? next.PriceArticles[i] : null;
        }
        return null;
    }
}
