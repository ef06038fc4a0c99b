namespace Hollowmere.Ui;

/// <summary>Lets the player collect the reward once everything is delivered and the trains are back.</summary>
public sealed class JobCardCollectModule : JobCardModule
{
    [Wire] Text _completedText = null!;
    [Wire] ButtonBehaviour _button = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>Shows the goods that were delivered.</summary>
    [Wire] Image? _goodsImage;

    /// <summary>
    /// Whether the card is shown away from the job's place. For some jobs, the player then has to go there to get the reward.
    /// </summary>
    [Wire] bool _allowsRegionCollect;

    public override void Init(JobData job)
    {
        _holder.SetActive(job.IsCollectable(Context.ServerTime));
        _completedText.Value = (job.JobType.IsDepletable ? "GUI1725" : "GUI1268").Translate();
        Context.Assets.LoadArticleSprite(_goodsImage, job.RequiredArticle);
        _button.Init(() => Collect(job));
        _button.SetContent((_allowsRegionCollect && job.ShouldForceRegionCollect(Context) ? "GUI1007" : "GUI004").Translate());
    }

    void Collect(JobData job)
    {
        if (!job.IsCollectable(Context.ServerTime)) return;
        if (!Context.GameModel.CanAddReward(job.GetPay(Context.ServerTime)))
        {
            Context.ItemAnimator.ShowWarehouseFullWarning();
            return;
        }
        Context.Sounds.PlayAudioClip(GenericAudioClip.collect_clicked);
        if (job.ShouldForceRegionCollect(Context))
        {
            Context.ScreenNavigator.NavigateToLocation(job, LocationParameters.OpenAndZoomIn);
            return;
        }
        Context.Jobs.Collect(job);
    }
}
