namespace Hollowmere.Ui;

/// <summary>A row of counters, one for each article that a popup spends or gives.</summary>
public sealed class DynamicArticlesPanel : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Ids that stand in place of an article, such as for a free offer or a video, and need no counter.</summary>
    static readonly int[] IgnoredArticles = [Articles.Free, Articles.Gift, Articles.VideoReward, Articles.OrvelId];

    readonly List<int> _articleIds = [];
    readonly List<ArticlePanel> _panels = [];

    [Wire] UiRect? _articlePanelsParent;

    /// <summary>The templates of the counters, by the id of the article.</summary>
    [Wire] PrefabProvider<ArticlePanel> _articlePanelPrefabs = new();
    [Wire] List<int> _defaultArticleIds = [];
    [Wire] bool _defaultAllowRedirect;
    [Wire] ScrollPanel? _scrollPanel;

    public IReadOnlyList<int> ArticleIds => _articleIds;

    Transform Parent => _articlePanelsParent ?? Transform;

    public void Init(bool allowRedirect, params IEnumerable<int> articleIds)
    {
        Clear();
        _articleIds.AddRange(articleIds.Where(static id => !IgnoredArticles.Contains(id)));
        foreach (int id in _articleIds)
        {
            var panel = Context.Pool.Retrieve(_articlePanelPrefabs.GetPrefab($"{id}"), Parent)!;
            panel.Init(id);
            panel.SetRedirect(allowRedirect);
            _panels.Add(panel);
        }
        _scrollPanel?.Init();
    }

    public void Clear()
    {
        _articleIds.Clear();
        _panels.Clear();
        _articlePanelPrefabs.ReturnChildren(Parent, Context);
    }

    public void Refresh() => _panels.ForEach(static panel => panel.Refresh());

    /// <summary>Sets whether the counters follow what the player owns. Otherwise, they only count what flies to them.</summary>
    public void EnableChecks(bool state) => _panels.ForEach(panel => panel.EnableChecks(state));

    protected override void WhenCreated()
    {
        if (_defaultArticleIds.Count > 0) Init(_defaultAllowRedirect, _defaultArticleIds);
    }
}
