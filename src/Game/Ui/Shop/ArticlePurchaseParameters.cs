namespace Hollowmere.Ui;

/// <summary>What a player lacks, and how he gets it.</summary>
[PopupData(PopupIds.ArticlePurchase)]
public sealed record ArticlePurchaseParameters(
    string HeaderLoca, string? DescriptionLoca, string? ConfirmLoca, IReadOnlyList<Article> Articles,
    Article Price, Action? ConfirmAction, Action? CancelAction)
{
    /// <summary>For a currency, with a way to the shop.</summary>
    public ArticlePurchaseParameters(Article missing, Action? confirmAction, string headerLoca)
        : this(headerLoca, null, "GUI002", [missing], Article.Empty, confirmAction, null) { }

    /// <summary>For articles that gems buy.</summary>
    public ArticlePurchaseParameters(MissingArticles missing, Action? confirmAction, Action? cancelAction)
        : this("GUI845", null, null, missing.Articles ?? [], missing.GemPrice, confirmAction, cancelAction) => MissingArticles = missing;

    public MissingArticles? MissingArticles { get; }
}
