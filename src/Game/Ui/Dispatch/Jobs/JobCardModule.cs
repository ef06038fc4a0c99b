namespace Hollowmere.Ui;

/// <summary>One area of a job card. It is told the same job again whenever that has changed.</summary>
public abstract class JobCardModule : OrvelKestraBehavior<PresentationContext>
{
    public abstract void Init(JobData job);

    public virtual void OnReturnToPool() { }

    protected bool IsProductLocked(JobData job) => IsProductLocked(job, out _);
    protected bool IsProductLocked(JobData job, out int levelRequirement) =>
        job.RequiredArticle.IsLocked(Context.GameModel, out levelRequirement);
}
