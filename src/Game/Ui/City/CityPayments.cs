namespace Hollowmere.Ui;

static class CityPayments
{
    /// <summary>Offers for gems what is missing; where gems cannot help, it leads to where that comes from.</summary>
    /// <param name="context">The presentation.</param>
    /// <param name="price">All of these together.</param>
    /// <param name="pay">Hears whether gems make up for something.</param>
    /// <param name="holds">Whether there is still something to pay for.</param>
    public static void PayOrBuyMissing(
        this PresentationContext context, IReadOnlyList<Article> price, Action<bool> pay, Func<bool>? holds = null)
    {
        var missing = context.GetModel<IWarehouseModel>().GetMissingPurchasableArticles(price);
        if (missing is { IsValid: false }) context.PaymentConfirmationManager.ExplainMissing(price);
        else context.PaymentConfirmationManager.PayForArticles(missing, () => pay(missing != null), holds: holds);
    }
}
