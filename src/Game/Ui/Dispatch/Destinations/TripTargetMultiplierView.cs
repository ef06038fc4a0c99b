namespace Hollowmere.Ui;

/// <summary>Shows how many goods a trip takes and brings for each unit of a train's power. Hidden if both numbers are 1.</summary>
public sealed class TripTargetMultiplierView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _deltas = null!;
    [Wire] ArticleDeltaView _deltaPrefab = null!;

    public void Init(ITripTarget target)
    {
        this.SetActive((target.ConditionMultiplier, target.RewardMultiplier) != (1, 1));
        Context.Pool.ReturnChildren(_deltaPrefab, _deltas);
        foreach (var article in DeltasOf(target)) Context.Pool.Retrieve(_deltaPrefab, _deltas)!.Init(article);
    }

    IEnumerable<Article> DeltasOf(ITripTarget target) => target is not JobData job
        ? [new(target.ArticleId, target.RewardMultiplier)]
        :
        [
            new(job.ArticleId, -job.ConditionMultiplier),
            .. job.Reward.Where(item => job.JobType.IsSingleExpedition && item.Id == ItemCategory.Article)
                .Select(item => (Article)item.WithAmount(job.RewardMultiplier).GetBoostedValue(Context, out _)),
        ];
}

/// <summary>An amount that comes or goes: "+5" in green, "-2" in red.</summary>
public sealed class ArticleDeltaView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _iconImage = null!;
    [Wire] Text _amountText = null!;
    [Wire] Stylesheet _stylesheet = null!;

    public void Init(Article article)
    {
        Context.Assets.LoadArticleSprite(_iconImage, article);
        _amountText.Value = $"{article.Amount:+#,0;-#,0;0}";
        _amountText.Color = _stylesheet.GetColor(article.Amount < 0 ? TextColor.Negative : TextColor.Positive);
    }
}
