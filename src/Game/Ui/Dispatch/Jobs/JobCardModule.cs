namespace Hollowmere.Ui;

/// <summary>One area of a job card. <see cref="Init"/> is called again whenever the job has changed.</summary>
public abstract class JobCardModule : OrvelKestraBehavior<PresentationContext>
{
    public abstract void Init(JobData job);

    public virtual void OnReturnToPool() { }

    protected bool IsProductLocked(JobData job) => IsProductLocked(job, out _);
    protected bool IsProductLocked(JobData job, out int levelRequirement) =>
        job.RequiredArticle.IsLocked(Context.GameModel, out levelRequirement);
}
