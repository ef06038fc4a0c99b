namespace Hollowmere.Ui;

/// <summary>Shows the price of a building, without the citizens that the building needs: these are shown elsewhere.</summary>
public sealed class NavigablePriceModule : RequiredArticlesBehaviour
{
    public override void Init(IEnumerable<Article> articles, string? articleContext = null, ContractData? contract = null) =>
        base.Init(articles.Where(static article => article.Id is not (Articles.Population or Articles.Free)), articleContext, contract);
}
