namespace Hollowmere.Models.Jobs;

/// <summary>The player's jobs, including those of their guild.</summary>
[Model("jobs")]
public sealed class JobModel : ModelBase<JobsSessionData>, IJobModel
{

    readonly List<JobData> _jobData = [];
    DateTime _nextReplaceAt;
    ReplacementDefinition _replacementDefinition = null!;

    public DateTime NextVideoReplaceAt { get; private set; }
    public GameDefinitions Definitions => Context.Definitions;
    IPlayerModel Player => Context.GetReadOnly<IPlayerModel>();

    protected override void Init(JobsSessionData? initialData)
    {
        _replacementDefinition = Definitions.Get<ReplacementDefinition>(ReplacementCategory.Job);
        if (initialData is null) return;
        foreach (var job in initialData.Jobs) AddJob(job);
        _nextReplaceAt = initialData.NextReplaceAt;
        NextVideoReplaceAt = initialData.NextVideoReplaceAt;
    }

    public override JobsSessionData Export() => new()
    {
        Jobs = _jobData.ConvertAll(job => job.Export()),
        NextReplaceAt = _nextReplaceAt,
        NextVideoReplaceAt = NextVideoReplaceAt
    };

    public void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null)
    {
        foreach (var job in _jobData)
            if (predicate is null || predicate(job)) result.Add(job);
    }

    public JobData? GetJob(Predicate<JobData>? predicate) => _jobData.Find(predicate ?? (_ => true));

    public JobData? GetJobById(string id)
    {
        foreach (var job in _jobData)
            if (job.UniqueId == id) return job;
        return null;
    }

    public IEnumerable<JobData> GetActiveJobs()
    {
        int level = Player.Level;
        return _jobData.Where(job => IsActive(job, level));
    }

    public JobData? GetJobByJobLocationId(int id)
    {
        foreach (var job in _jobData)
            if (job.JobLocationId == id && IsActive(job, Player.Level)) return job;
        return null;
    }

    public bool CanReplaceJob(DateTime serverTime) => serverTime >= _nextReplaceAt;

    public TimeSpan RemainingTimeToNextJobReplacement(DateTime serverTime) =>
        CanReplaceJob(serverTime) ? TimeSpan.Zero : _nextReplaceAt - serverTime;

    public int GetMaxJobXp() => Player.Level < Player.MaxLevel
        ? int.MaxValue
        : Player.MaxXpInLastLevel - Context.Get<WarehouseModel>().GetAmount(Articles.Xp);

    public JobData? AddJob(JobSessionData? data)
    {
        if (data is null) return null;
        var job = new JobData(data, Definitions);
        _jobData.Add(job);
        TriggerEvent(new JobEvents.OnJobAdded(job));
        return job;
    }

    public void RemoveJob(JobData job)
    {
        _jobData.Remove(job);
        TriggerEvent(new JobEvents.OnJobRemoved(job));
    }

    /// <summary>Removes a guild's job without raising an event: the guild model raises its own.</summary>
    public void RemoveJob(string id)
    {
        if (GetJobById(id) is { } job) _jobData.Remove(job);
    }

    /// <summary>Null when there is no such job.</summary>
    public JobData? UpdateJob(JobSessionData data)
    {
        if (_jobData.Find(job => job.Id == data.Id) is not { } known) return null;
        known.Update(data);
        TriggerEventAsync(new JobEvents.OnJobUpdated(known));
        return known;
    }

    public void ReplaceJob(JobData job, DateTime serverTime)
    {
        _nextReplaceAt = serverTime.AddSeconds(_replacementDefinition.DelayAfterReplaced);
        RemoveJob(job);
    }

    /// <summary>Replaces a job without waiting for the cooldown. A replacement for a video starts the cooldown of the next video.</summary>
    public void ReplaceJobInstantly(JobData job, DateTime serverTime, int replaceForArticles)
    {
        if (replaceForArticles == Articles.VideoReward)
            NextVideoReplaceAt = serverTime.AddSeconds(Definitions.Get<VideoRewardDefinition>(VideoRewardCategory.JobReplacement).CooldownDuration);
        RemoveJob(job);
    }

    /// <summary>Starts the bonus timer, which ends at the given time.</summary>
    public void ActivateJob(JobData job, DateTime serverTime)
    {
        job.SetBonusExpirationTime(serverTime);
        TriggerEvent(new JobEvents.OnJobActivated(job));
    }

    public void IncreaseJobProgress(JobData jobData, int finalArticleAmount)
    {
        bool wasFinished = jobData.IsFinished();
        jobData.AddProgress(finalArticleAmount);
        TriggerEventAsync(new JobEvents.OnJobProgressChanged(jobData));
        if (jobData.JobType.IsSingleExpedition) jobData.RequiredArticle = jobData.RequiredArticle.WithAmount(jobData.Progress);
        if (wasFinished || !jobData.IsFinished()) return;
        if (Context.GetReadOnly<IEventModel>().Get(jobData.JobLocation.EventId) is { } data) jobData.ExpiresAt = data.Activity.ExpiresAt;
        TriggerEvent(new JobEvents.OnJobFinished(jobData));
    }

    bool IsActive(JobData job, int playerLevel) => job.JobLocation.LevelFrom <= playerLevel && job.IsVisible(Context);
}
