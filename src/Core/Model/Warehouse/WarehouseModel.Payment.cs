namespace Hollowmere.Models.Warehouse;

/// <summary>Payments. Either the whole price is taken from the stock, or nothing.</summary>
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

    /// <summary>Pays with gems for the missing articles and from stock for the rest. Also returns false if nothing is missing.</summary>
    public bool TryPayWithGems(IReadOnlyList<Article> price, out Article gems)
    {
        gems = Article.Empty;
        if (GetMissingPurchasableArticles(price) is not { IsValid: true } missing) return false;

        // Added up by article, since the price may itself contain gems.
        var payment = new ArticleGroup { missing.GemPrice, ArticleExtensions.CalculateRemainingArticles(missing.Articles, price) };
        if (!TryPay(payment.ToArray())) return false;

        gems = missing.GemPrice;
        return true;
    }
}
