namespace Hollowmere.Models.Guilds;

/// <summary>
/// Keeps the two copies of each guild job up to date with its cloud document: the one in the guild model, which counts what all members
/// have delivered, and the one in the job model, which counts the player's own deliveries and to which their trains can be sent. The game
/// and the server both use it.
/// </summary>
public static class GuildJobMirror
{
    /// <summary>Adds or updates the guild's open jobs, and removes all its others.</summary>
    public static void Show(GameModelContext context, List<JobSessionData> open)
    {
        foreach (var job in open) Show(context, job);
        foreach (string id in Known(context).Except(open.Select(job => job.Id)))
        {
            Tell("Removed", context.Get<JobModel>().GetJobById(id));
            context.Get<GuildModel>().RemoveJob(id);
            context.Get<JobModel>().RemoveJob(id);
        }
    }

    /// <summary>Removes the guild's jobs, and the region quests of the places at which guilds work.</summary>
    public static void Clear(GameModelContext context)
    {
        foreach (var place in context.Definitions.Get<JobLocationDefinition>() ?? [])
            if (place.IsOfGuild) context.Get<RegionModel>().Remove(place.Id);
        foreach (string id in Known(context)) context.Get<JobModel>().RemoveJob(id);
        context.Get<GuildModel>().ClearJobs();
    }

    public static void Show(GameModelContext context, JobSessionData shared)
    {
        var jobs = context.Get<JobModel>();
        shared.ConditionMultiplier = shared.RewardMultiplier = 1;
        var own = shared.Clone();
        var known = jobs.GetJobById(shared.Id);
        own.CurrentArticleAmount = known?.Progress ?? 0;
        if (known is null) jobs.AddJob(own);
        else jobs.UpdateJob(own);
        Tell(known is null ? "Added" : "Updated", jobs.GetJobById(shared.Id));
        context.Get<GuildModel>().UpdateJob(shared);
        context.Get<JobLocationModel>().Update(new(shared.JobLocationId, shared.JobLevel, shared.Sequence));
    }

    static void Tell(string change, JobData? job)
    {
        if (!SubscribeToGuild.LogJobChanges || job is null) return;
        Log.Debug(
            $"{change} job={job.UniqueId} with progress={job.Progress}/{job.RequiredArticle.Amount} at jobLocation={job.JobLocationId}; "
            + $"finishedAt={job.CompletedAt}; completableFrom={job.CollectableFrom}",
            nameof(SubscribeToGuild));
    }

    /// <summary>
    /// Returns the ids of the guild jobs in either model: after a start, only the job model holds those of the last session.
    /// </summary>
    static List<string> Known(GameModelContext context)
    {
        var jobs = new List<JobData>();
        context.Get<GuildModel>().GetJobs(jobs);
        context.Get<JobModel>().GetJobs(jobs, job => job.JobLocation.IsOfGuild);
        return jobs.ConvertAll(job => job.UniqueId);
    }
}
