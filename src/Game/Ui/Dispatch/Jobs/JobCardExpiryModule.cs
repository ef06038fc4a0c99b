namespace Hollowmere.Ui;

/// <summary>Shows how much longer goods can be sent to a temporary job.</summary>
public sealed class JobCardExpiryModule : JobCardModule
{
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        bool expires = !job.IsFinished() && job.ExpiresAt != DateTime.MinValue && job.ExpiresAt != DateTime.MaxValue;
        _holder.SetActive(expires);
        if (expires) _countdown.Init(job.ExpiresAt, "");
    }
}
