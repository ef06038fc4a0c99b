namespace Hollowmere.Models.Warehouse;

/// <summary>What is lacking and the gems that buy it; not valid when gems can't.</summary>
public readonly record struct MissingArticles(List<Article>? Articles, Article GemPrice)
{
    /// <summary>All that is needed, with what is there.</summary>
    public IReadOnlyList<Article> Wanted { get; init; } = [];

    /// <summary>Gems can't buy it.</summary>
    public static MissingArticles Unsold(IReadOnlyList<Article> wanted) => new(null, Article.Empty) { Wanted = wanted };

    public bool IsValid => GemPrice.Amount > 0;
}
