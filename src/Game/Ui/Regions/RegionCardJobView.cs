namespace Hollowmere.Ui;

/// <summary>Leads to a customer who waits for a single train.</summary>
public sealed class RegionCardJobView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public Image ContractorImage { get; private set; } = null!;

    /// <summary>A picture that empties until the job begins.</summary>
    [Wire] public Image CooldownImage { get; private set; } = null!;
    [Wire] public Button JobButton { get; private set; } = null!;

    JobData? _job;

    public void Init(JobData job)
    {
        _job = job;
        Context.Assets.LoadSprite(ContractorImage, job.JobLocation.Contractor);
        JobButton.SetOnClickListener(() => OnClick(job));
        ShowCooldown(job);
    }

    void OnClick(JobData job)
    {
        var now = Context.ServerTime;
        if (job.IsLocked(now))
            Context.Notifications.Show(
                "region.job_opens".Translate(job.JobLocation.NameLocaKey.Translate(), (job.UnlocksAt - now).FromNow()));
        else RegionTravel.To(Context, job.RegionId, job.LocationId);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _job != null) ShowCooldown(_job);
    }

    void ShowCooldown(JobData job)
    {
        double left = (job.UnlocksAt - Context.ServerTime).TotalSeconds;
        CooldownImage.SetActive(left > 0);
        CooldownImage.Fill = (float)(left / Math.Max(job.JobType.WaitTimeInSeconds, 1));
    }
}
