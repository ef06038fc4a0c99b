namespace Hollowmere.Ui;

/// <summary>Takes articles, and plays an animation while they arrive.</summary>
public sealed class ArticleAnimatorTarget : AnimationTarget
{
    [Wire]
    public Animator? Animator { get; private set; }
    [Wire]
    public string StartCollectingState { get; private set; } = "";
    [Wire]
    public string FinishCollectingState { get; private set; } = "";

    [Wire]
    public List<int> ArticleIds { get; private set; } = [];

    /// <summary>The event whose special articles it also takes; 0 for none.</summary>
    [Wire]
    public int EventId { get; set; }

    public void SetArticleTarget(params IEnumerable<int> articleIds) => ArticleIds = [.. articleIds];

    public override bool IsGeneric() => ArticleIds is [] or [0] && EventId == 0;
    public override bool IsHandled(Item item) =>
        item.Id == ItemCategory.Article && (ArticleIds.Contains(item.Value) || IsOfEvent(item.Value));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<ItemAnimationEvents.OnStarted>(OnStarted);
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnFinished);
    }

    bool IsOfEvent(int articleId) =>
        EventId != 0 && Context.Definitions.Find<ArticleDefinition>(articleId) is { Category: ArticleCategory.Special } article
        && article.EventId == EventId;

    void OnStarted(ItemAnimationEvents.OnStarted e) => Play(StartCollectingState, e.Data.Item);
    void OnFinished(ItemAnimationEvents.OnFinished e) => Play(FinishCollectingState, e.Data.Item);

    void Play(string state, Item item)
    {
        if (state != "" && IsActive(item) && IsHandled(item)) Animator?.Play(state);
    }
}
