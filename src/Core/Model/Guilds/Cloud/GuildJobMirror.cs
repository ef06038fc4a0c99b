namespace Hollowmere.Models.Guilds;

/// <summary>
/// A guild's job lives twice: in the guild model with what everybody has delivered, and among the player's jobs with what he has, so
/// that his trains can go there. Game and server follow the job's document by this one rule.
/// </summary>
public static class GuildJobMirror
{
    /// <param name="context">The player's models.</param>
    /// <param name="open">All jobs that the guild has now.</param>
    public static void Show(GameModelContext context, List<JobSessionData> open)
    {
        foreach (var job in open) Show(context, job);
        foreach (string id in Known(context).Except(open.Select(job => job.Id)))
        {
            context.Get<GuildModel>().RemoveJob(id);
            context.Get<JobModel>().RemoveJob(id);
        }
    }

    /// <summary>With what the guild has built at its places.</summary>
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
        context.Get<GuildModel>().UpdateJob(shared);
        context.Get<JobLocationModel>().Update(new(shared.JobLocationId, shared.JobLevel, shared.Sequence));
    }

    /// <summary>Also those that only the player's own jobs remember from his last session.</summary>
    static List<string> Known(GameModelContext context)
    {
        var jobs = new List<JobData>();
        context.Get<GuildModel>().GetJobs(jobs);
        context.Get<JobModel>().GetJobs(jobs, job => job.JobLocation.IsOfGuild);
        return jobs.ConvertAll(job => job.UniqueId);
    }
}
