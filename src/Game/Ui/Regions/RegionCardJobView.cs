namespace Hollowmere.Ui;

/// <summary>Leads to a customer who waits for a single train.</summary>
public sealed class RegionCardJobView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _contractorImage = null!;

    /// <summary>Empties until the job begins.</summary>
    [Wire] Image _cooldownImage = null!;
    [Wire] Button _jobButton = null!;

    JobData? _job;

    public void Init(JobData job)
    {
        _job = job;
        Context.Assets.LoadSprite(_contractorImage, job.JobLocation.Contractor);
        _jobButton.SetOnClickListener(() =>
            RegionTravel.To(Context, job.RegionId, job.IsLocked(Context.ServerTime) ? null : job.LocationId));
        ShowCooldown(job);
    }

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate && _job != null) ShowCooldown(_job);
    }

    void ShowCooldown(JobData job)
    {
        double left = (job.UnlocksAt - Context.ServerTime).TotalSeconds;
        _cooldownImage.SetActive(left > 0);
        _cooldownImage.Fill = (float)(left / Math.Max(job.JobType.WaitTimeInSeconds, 1));
    }
}
