namespace Hollowmere.Models.Warehouse;

/// <summary>Payments: all of the price leaves the stock, or nothing does.</summary>
public sealed partial class WarehouseModel
{
    public bool TryPay(Article price)
    {
        if (!HasEnough(price)) return false;

        Remove(price);
        return true;
    }

    public bool TryPay(IReadOnlyList<Article> price)
    {
        if (!HasEnough(price)) return false;

        Remove(price);
        return true;
    }

    /// <summary>Gems pay for what is missing, the stock for the rest. False also when nothing is missing.</summary>
    public bool TryPayWithGems(IReadOnlyList<Article> price, out Article gems)
    {
        gems = Article.Empty;
        if (GetMissingPurchasableArticles(price) is not { IsValid: true } missing) return false;

        // Summed, since the price may ask for gems itself.
        var payment = new ArticleGroup { missing.GemPrice, ArticleExtensions.CalculateRemainingArticles(missing.Articles, price) };
        if (!TryPay(payment.ToArray())) return false;

        gems = missing.GemPrice;
        return true;
    }
}
