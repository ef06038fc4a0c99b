namespace Hollowmere.Ui;

/// <summary>The destination that the job opens, and what trains bring from there.</summary>
public sealed class JobCardDestinationRewardModule : JobCardModule
{
    [Wire] ArticleItemView _itemView = null!;
    [Wire] Image _articleImage = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        var item = job.Reward.FirstOrDefault(static item => item.Id == ItemCategory.UnlockedContent);
        var destination = item.FindUnlock(Context) is { ContentCategory: UnlockedContentCategory.Destination } unlock
            ? Context.Definitions.Get<DestinationDefinition>(unlock.ContentId)
            : null;
        _holder.SetActive(destination != null);
        if (destination == null) return;
        _itemView.Init(item);
        Context.Assets.LoadSprite(_articleImage, destination.Article.SpriteId);
    }
}
