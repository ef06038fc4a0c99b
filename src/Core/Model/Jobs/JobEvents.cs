namespace Hollowmere.Models.Jobs;

public static class JobEvents
{
    public record struct OnJobAdded(JobData Job) : IEvent;
    public record struct OnJobRemoved(JobData Job) : IEvent;

    /// <summary>The reward as it was applied.</summary>
    public record struct OnJobRewardCollected(JobData Job, Reward Reward) : IEvent;

    public record struct OnJobFinished(JobData Job) : IEvent;

    /// <summary>The server has sent a new job; null if its command contained none.</summary>
    public record struct OnJobReceived(JobData? Job) : IEvent;

    public record struct OnJobUpdated(JobData Job) : IEvent;

    /// <summary>Nothing raises this event; only a tutorial may wait for it.</summary>
    public record struct OnJobUnlocked(JobData Job) : IEvent;

    public record struct OnJobActivated(JobData Job) : IEvent;

    /// <summary>Nothing raises this event; only a tutorial may wait for it.</summary>
    public record struct OnStoryJobUnlocked(JobData Job) : IEvent;

    /// <summary>A reward holds a job, which the server will send.</summary>
    public record struct OnJobRewarded(int JobType, int JobLocationId) : IEvent;

    public record struct OnSeenJobsChanged : IEvent;
    public record struct OnJobCollectionTimeChanged(JobData Job) : IEvent;
    public record struct OnJobProgressChanged(JobData Job) : IEvent;
}
