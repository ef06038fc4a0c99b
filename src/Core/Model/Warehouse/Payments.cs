namespace Hollowmere.Models;

/// <summary>Payments in gems of which others hear.</summary>
public static class Payments
{
    /// <param name="context">The player's models.</param>
    /// <param name="price">In gems.</param>
    /// <param name="itemName">What for: one of <see cref="CommonEvents.ItemName"/>.</param>
    public static bool TrySpend(this GameModelContext context, Article price, string itemName)
    {
        if (!context.Get<WarehouseModel>().TryPay(price)) return false;
        context.EventAggregator.TriggerAsync(new CommonEvents.OnSpendVirtualCurrency(price, itemName));
        return true;
    }

    /// <summary>Replaces something at once instead of after its cooldown.</summary>
    public static bool TryPayForReplacement(this GameModelContext context, int replacementId, string itemName) =>
        context.TrySpend(
            new Article(Articles.Gems, context.Definitions.Get<ReplacementDefinition>(replacementId).ReplaceGemAmount), itemName);
}
