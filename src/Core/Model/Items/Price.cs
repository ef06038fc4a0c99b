/*
 * Represents a cost as an article amount or a store offer, with implicit conversions from both.
 * The single-argument constructors fill one side and leave the other empty, and the extensions
 * below ask only the article side.
 */
namespace Hollowmere.Models;

/// <summary>What something costs: an amount of an article, or real money through a store offer.</summary>
public readonly record struct Price(Article Article, ReferenceId? ReferenceId)
{
    public Price(Article article) : this(article, null) { }

    public Price(ReferenceId referenceId) : this(Article.Empty, referenceId) { }

    public bool IsValid => Article.IsValid() || IsInAppPurchase();
    /// <summary>
    /// The presence of a reference alone decides this, whatever the article holds.
    /// </summary>
    public bool IsInAppPurchase() => ReferenceId.HasValue;

    /// <summary>
    /// Looks at the article's id only, so the amount plays no part.
    /// </summary>
    public bool IsForBonusCoins() => BonusCoinsConstants.ArticleIds.Contains(Article.Id);
    public static implicit operator Price(Article article) => new(article);

    public static implicit operator Price(ReferenceId referenceId) => new(referenceId);
}

public static class PriceExtensions
{
    public static bool IsArticle(this Price price) => price.Article.IsArticle();
    public static bool IsFree(this Price price) => price.Article.IsFree();

    public static bool IsVideo(this Price price) => price.Article.IsVideo();
    public static bool IsOrvelId(this Price price) => price.Article.IsOrvelId();

    public static bool IsOrvelCoins(this Price price) => price.Article.IsOrvelCoins();
}
