/*
 * Holds the article ids against which Price.IsForBonusCoins checks a price's article.
 */
namespace Hollowmere.Models;

public static class BonusCoinsConstants
{
    public static readonly IReadOnlyList<int> ArticleIds = [Articles.OrvelCoins];
}
