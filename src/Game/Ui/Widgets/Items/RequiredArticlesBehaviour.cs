namespace Hollowmere.Ui;

/// <summary>The articles that something takes, each with how much the player has of it. A click on one tells where to get it.</summary>
public class RequiredArticlesBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<ArticleNavigationButton> _buttons = [];

    /// <summary>The row that the articles stand in; this object itself if there is none.</summary>
    [Wire] UiRect? _articlesParent;
    [Wire] ArticleNavigationButton _articlePrefab = null!;

    /// <summary>
    /// Shows the articles. The buttons are kept if their number stays the same, so that none disappears under the pointer.
    /// </summary>
    /// <param name="articles">Empty for none.</param>
    /// <param name="articleContext">One of <see cref="ArticleContext"/>.</param>
    /// <param name="contract">The contract that asks for the articles.</param>
    public virtual void Init(IEnumerable<Article> articles, string? articleContext = null, ContractData? contract = null)
    {
        Article[] all = [.. articles];
        if (_buttons.Count != all.Length)
        {
            var parent = _articlesParent ?? Transform;
            Context.Pool.ReturnChildren(_articlePrefab, parent);
            _buttons.Clear();
            _buttons.AddRange(all.Select(_ => Context.Pool.Retrieve(_articlePrefab, parent)!));
        }
        foreach (var (button, article) in _buttons.Zip(all)) button.Init(article, articleContext, contract: contract);
    }

    /// <summary>Keeps all amounts as they are until the next Init.</summary>
    public void MarkAsPaid() => _buttons.ForEach(static button => button.MarkAsPaid());

    /// <summary>Lets the articles fly to what they are paid for.</summary>
    public void AnimateCollect(ItemAnimationTarget target) => _buttons.ForEach(button => button.AnimateCollect(target));
}
