namespace Hollowmere.Models.Warehouse;

public sealed partial class WarehouseModel
{
    public int GetAmount(int articleId) => _externalGetHandlers.TryGetValue(articleId, out var getExternal)
        ? getExternal(articleId, Context.ServerTime)
        : GetArticle(articleId)?.Amount ?? 0;

    public ArticleData? GetArticle(int articleId) => _articles.GetValueOrDefault(articleId);

    public void GetArticles(List<ArticleData> result, Predicate<ArticleData>? predicate)
    {
        foreach (var article in _articles.Values)
            if (predicate?.Invoke(article) ?? true) result.Add(article);
    }

    public bool HasEnough(Article article) =>
        article.IsEmpty() || article.Id is Articles.VideoReward or Articles.Free || GetAmount(article.Id) >= article.Amount;

    public bool HasEnough(IEnumerable<Article> articles) => articles.All(HasEnough);

    public Article GetMissing(Article article) => article.WithAmount(Math.Max(0, article.Amount - GetAmount(article.Id)));

    public void GetMissing(IEnumerable<Article> articles, List<Article> missing)
    {
        foreach (var article in articles)
            if (GetMissing(article) is { Amount: > 0 } lacking) missing.Add(lacking);
    }

    public MissingArticles? GetMissingPurchasableArticles(Article article) => GetMissingPurchasableArticles([article]);

    public MissingArticles? GetMissingPurchasableArticles(IEnumerable<Article> articles)
    {
        var missing = new List<Article>();
        var gems = 0;
        foreach (var required in articles)
        {
            var lacking = GetMissing(required);
            if (lacking.IsEmpty()) continue;

            var definition = Context.Definitions.Get<ArticleDefinition>(required.Id);
            if (definition.GemPrice == 0) return new MissingArticles(null, Article.Empty);
            missing.Add(lacking);
            gems += GemsFor(definition, lacking.Amount, required.Amount);
        }

        return gems == 0 ? null : new MissingArticles(missing, new Article(Articles.Gems, gems)) { Wanted = [.. articles] };
    }

    public WarehouseLevelDefinition? GetNextLevelDefinition() => Context.Definitions.Find<WarehouseLevelDefinition>(Level + 1);

    /// <summary>The next level, if there is one and the city has the population for it.</summary>
    internal WarehouseLevelDefinition? GetReachableLevel() =>
        GetNextLevelDefinition() is { } next && GetAmount(Articles.Population) >= next.RequiredPopulationLimit ? next : null;

    /// <summary>
    /// Returns the price of the missing articles in gems. The maximum price applies to the whole required amount; if only a part of it is
    /// missing, the same part of the maximum has to be paid.
    /// </summary>
    static int GemsFor(ArticleDefinition definition, int missing, int required)
    {
        var whole = decimal.Ceiling(definition.GemPrice * required);
        var isCapped = definition.MaxGemPrice >= 1 && whole > definition.MaxGemPrice;
        return (isCapped ? (decimal)missing / required * definition.MaxGemPrice : definition.GemPrice * missing).CeilToInt();
    }
}
