namespace Hollowmere.Ui;

/// <summary>Shows how much longer a temporary job is available.</summary>
public sealed class JobCardExpiryModule : JobCardModule
{
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] UiRect _holder = null!;

    public override void Init(JobData job)
    {
        bool expires = job.ExpiresAt != DateTime.MinValue && job.ExpiresAt != DateTime.MaxValue;
        _holder.SetActive(expires);
        if (expires) _countdown.Init(job.ExpiresAt, "");
    }
}
