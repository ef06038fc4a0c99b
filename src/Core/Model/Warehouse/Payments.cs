namespace Hollowmere.Models;

/// <summary>Payments in gems that are announced by an event.</summary>
public static class Payments
{
    /// <param name="price">In gems.</param>
    /// <param name="itemName">What is bought: one of <see cref="CommonEvents.ItemName"/>.</param>
    public static bool TrySpend(this GameModelContext context, Article price, string itemName)
    {
        if (!context.Get<WarehouseModel>().TryPay(price)) return false;
        context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, itemName));
        return true;
    }

    /// <summary>Pays for replacing something at once instead of after its cooldown.</summary>
    public static bool TryPayForReplacement(this GameModelContext context, int replacementId, string itemName) =>
        context.TrySpend(
            new Article(Articles.Gems, context.Definitions.Get<ReplacementDefinition>(replacementId).ReplaceGemAmount), itemName);
}
