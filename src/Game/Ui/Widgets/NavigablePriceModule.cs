namespace Hollowmere.Ui;

/// <summary>The price of a building. Its citizens are shown elsewhere.</summary>
public sealed class NavigablePriceModule : RequiredArticlesBehaviour
{
    public override void Init(IEnumerable<Article> articles, string? articleContext = null, ContractData? contract = null) =>
        base.Init(articles.Where(static article => article.Id is not (Articles.Population or Articles.Free)), articleContext, contract);
}
