namespace Hollowmere.Models.Warehouse;

/// <summary>What is lacking and the gems that buy it; not valid when gems can't.</summary>
public readonly record struct MissingArticles(List<Article>? Articles, Article GemPrice)
{
    public bool IsValid => GemPrice.Amount > 0;
}
