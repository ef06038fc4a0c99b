/*
 * Stores the guild's jobs by id and announces each one added, updated or removed, so that
 * listeners needn't compare lists.
 */
namespace Hollowmere.Models.Guilds;

// The guild's jobs, with what all members have delivered. The player's own deliveries are counted by the copies in the job model.
public sealed partial class GuildModel
{
    /// <summary>
    /// Keeps the order of insertion, so the location lookup returns the earliest match.
    /// </summary>
    readonly OrderedDictionary<string, JobData> _jobs = [];

    public JobData? GetJob(string id) => _jobs.GetValueOrDefault(id);

    /// <summary>
    /// Appends to the caller's list without emptying it; no predicate means all jobs.
    /// </summary>
    public void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null)
    {
        foreach (var job in _jobs.Values)
            if (predicate is null || predicate(job)) result.Add(job);
    }

    public JobData? GetJobByJobLocationId(int id)
    {
        foreach (var job in _jobs.Values)
            if (job.JobLocationId == id && job.IsVisible(Context) && job.JobLocation.LevelFrom <= _playerModel.Level) return job;
        return null;
    }

    /// <summary>
    /// A known id is updated in place, so references to the job stay valid; an unknown one is
    /// added.
    /// </summary>
    public void UpdateJob(JobSessionData data)
    {
        if (_jobs.TryGetValue(data.Id, out var job))
        {
            job.Update(data);
            TriggerEventAsync(new GuildEvents.OnGuildJobUpdated(job));
        }
        else TriggerEventAsync(new GuildEvents.OnGuildJobAdded(_jobs[data.Id] = new(data, Context.Definitions)));
    }

    public void RemoveJob(string id)
    {
        if (_jobs.Remove(id, out var job)) TriggerEventAsync(new GuildEvents.OnGuildJobRemoved(id, job));
    }

    /// <summary>
    /// Raises no events, unlike RemoveJob.
    /// </summary>
    public void ClearJobs() => _jobs.Clear();
}
