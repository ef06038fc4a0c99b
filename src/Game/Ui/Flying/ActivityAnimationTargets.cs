namespace Hollowmere.Ui;

/// <summary>
/// Makes the button of an activity, such as the season, a target: it takes the points and tokens that count there, and bounces when they
/// land. Goods of an event fly to the warehouse like all others.
/// </summary>
public abstract class ActivityAnimationTarget : AnimationTarget
{
    const float BumpScale = 1.18f, BumpTime = 0.14f;

    public sealed override bool IsGeneric() => false;

    public sealed override bool IsHandled(Item item) => item.Id == ItemCategory.Article
        && Context.Definitions.Find<ArticleDefinition>(item.Value) is { Category: ArticleCategory.Special } article && Counts(article);

    protected abstract bool Counts(ArticleDefinition article);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<ItemAnimationEvents.OnFinished>(OnFinished);
    }

    void OnFinished(ItemAnimationEvents.OnFinished e)
    {
        if (e.Data.Target != this) return;
        var button = GetTransform();
        Tween.Value(1, BumpScale, BumpTime, scale => button.LocalScale = new(scale)).Ease(Ease.QuadOut).Repeat(2, back: true).On(this);
    }
}

/// <summary>Takes what events, competitions and prestige count.</summary>
public sealed class EventHubAnimationTarget : ActivityAnimationTarget
{
    protected override bool Counts(ArticleDefinition article) =>
        Context.VisibleEvents().Exists(
            one => article.EventId == one.Definition.Id || one.Milestones.Any(track => IsCountedBy(track, article)))
        || Context.OpenCompetitions().Exists(one => one.ArticleIdToCollect() == article.Id)
        || Context.ValidPrestiges().Any(one => one.Definition.MilestoneIds.Any(track => IsCountedBy(track, article)));

    bool IsCountedBy(int track, ArticleDefinition article) =>
        Context.Definitions.Find<MilestoneDefinition>(track)?.ArticleIdToCollect == article.Id;
}

/// <summary>Takes what belongs to one event.</summary>
public sealed class EventAnimationTarget : ActivityAnimationTarget
{
    int _eventId;

    public void Init(int eventId) => _eventId = eventId;

    protected override bool Counts(ArticleDefinition article) => article.EventId == _eventId;
}

/// <summary>Takes what the player's competition counts.</summary>
public sealed class CompetitionAnimationTarget : ActivityAnimationTarget
{
    protected override bool Counts(ArticleDefinition article) =>
        Context.OpenCompetitions().Exists(one => one is { EnrolledAt: not null, RelatedEventId: 0 } && one.ArticleIdToCollect() == article.Id);
}

/// <summary>Takes what the tracks of a prestige count.</summary>
public sealed class PrestigeAnimationTarget : ActivityAnimationTarget
{
    [Wire] string _prestigeCategory = PrestigeCategory.LAST_LEVEL;

    protected override bool Counts(ArticleDefinition article) =>
        Context.GetModel<IPrestigeModel>().Get(_prestigeCategory)?.Definition.MilestoneIds.Any(track =>
            Context.Definitions.Find<MilestoneDefinition>(track)?.ArticleIdToCollect == article.Id) == true;
}

/// <summary>Takes what the current season counts.</summary>
public sealed class SeasonAnimationTarget : ActivityAnimationTarget
{
    protected override bool Counts(ArticleDefinition article) => Context.GetModel<ISeasonModel>().Current is { } season
        && (article.Id == Articles.SeasonPoints || season.Definition.Articles.Contains(article.Id));
}
