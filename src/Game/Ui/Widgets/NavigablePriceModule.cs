namespace Hollowmere.Ui;

/// <summary>The price of something. A click on an article tells where to get it.</summary>
public sealed class NavigablePriceModule : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _priceArticlesParent = null!;
    [Wire] ArticleNavigationButton _priceArticlePrefab = null!;

    /// <param name="price">Empty for none.</param>
    /// <param name="articleContext">One of <see cref="ArticleContext"/>.</param>
    public void Init(IEnumerable<Article> price, string articleContext)
    {
        Context.Pool.ReturnChildren(_priceArticlePrefab, _priceArticlesParent);
        foreach (var article in price.Where(static article => article.Id is not (Articles.Population or Articles.Free)))
            Context.Pool.Retrieve(_priceArticlePrefab, _priceArticlesParent)!.Init(article, articleContext);
    }
}
