namespace Hollowmere.Models.Warehouse;

/// <summary>Missing articles and their price in gems. Not valid if gems can't buy them.</summary>
public readonly record struct MissingArticles(List<Article>? Articles, Article GemPrice)
{
    /// <summary>All required articles, including what is in stock.</summary>
    public IReadOnlyList<Article> Wanted { get; init; } = [];

    /// <summary>Creates the result for articles that gems can't buy.</summary>
    public static MissingArticles Unsold(IReadOnlyList<Article> wanted) => new(null, Article.Empty) { Wanted = wanted };

    public bool IsValid => GemPrice.Amount > 0;
}
