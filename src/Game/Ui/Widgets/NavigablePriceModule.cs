namespace Hollowmere.Ui;

/// <summary>Shows the price of a building or a parcel. Citizens are left out: a building brings them, and doesn't cost any.</summary>
public sealed class NavigablePriceModule : RequiredArticlesBehaviour
{
    public override void Init(IEnumerable<Article> articles, string? articleContext = null, ContractData? contract = null) =>
        base.Init(articles.Where(static article => article.Id is not (Articles.Population or Articles.Free)), articleContext, contract);
}
