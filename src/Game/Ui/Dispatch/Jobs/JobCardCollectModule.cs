namespace Hollowmere.Ui;

/// <summary>Once all is delivered and the trains are back, the player collects what he has earned.</summary>
public sealed class JobCardCollectModule : JobCardModule
{
    [Wire] Text _completedText = null!;
    [Wire] ButtonBehaviour _button = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>The card is not at the job's place, to which some jobs call the player for their reward.</summary>
    [Wire] bool _allowsRegionCollect;

    public override void Init(JobData job)
    {
        _holder.SetActive(job.IsCollectable(Context.ServerTime));
        _completedText.Value = (job.JobType.IsDepletable ? "GUI1725" : "GUI1268").Translate();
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
        Context.Jobs.Collect(job, _allowsRegionCollect ? null : _holder);
    }
}
