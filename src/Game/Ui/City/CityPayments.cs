namespace Hollowmere.Ui;

static class CityPayments
{
    /// <summary>Offers for gems what is missing; where gems cannot help, it says so.</summary>
    /// <param name="context">The presentation.</param>
    /// <param name="price">All of these together.</param>
    /// <param name="pay">Hears whether gems make up for something.</param>
    public static void PayOrBuyMissing(this PresentationContext context, IReadOnlyList<Article> price, Action<bool> pay)
    {
        var missing = context.GetModel<IWarehouseModel>().GetMissingPurchasableArticles(price);
        if (missing is { IsValid: false }) FloatingNotificationTextProvider.ShowText("GUI051".Translate());
        else context.PaymentConfirmationManager.PayForArticles(missing, () => pay(missing != null));
    }
}
