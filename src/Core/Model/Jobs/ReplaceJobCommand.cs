namespace Hollowmere.Models.Jobs;

public record struct ReplaceJobInput(int JobLocationId) : ICommandInputData;

/// <summary>Replaces an unfinished job for free, unless the cooldown since the last replacement is running.</summary>
[Command("Job:Replace")]
public sealed class ReplaceJobCommand : CommandBase<GameModelContext, ReplaceJobInput>
{
    protected override ICommandOutputData? Execute(ReplaceJobInput input)
    {
        var jobs = Context.Get<JobModel>();
        if (jobs.GetJobByJobLocationId(input.JobLocationId) is not { JobLocation.IsOfGuild: false } job || job.IsFinished()) return null;
        if (!jobs.CanReplaceJob(Context.ServerTime)) return null;
        jobs.ReplaceJob(job, Context.ServerTime);
        return CommandOutput.Server;
    }
}

/// <summary>The article is either gems or the marker for a rewarded video.</summary>
public record struct ReplaceJobInstantlyInput(int JobLocationId, int ArticleId) : ICommandInputData;

[Command("Job:ReplaceInstantly")]
public sealed class ReplaceJobInstantlyCommand : CommandBase<GameModelContext, ReplaceJobInstantlyInput>
{

    protected override ICommandOutputData? Execute(ReplaceJobInstantlyInput input)
    {
        var jobs = Context.Get<JobModel>();
        if (jobs.GetJobByJobLocationId(input.JobLocationId) is not { JobLocation.IsOfGuild: false } job || job.IsFinished()) return null;
        if (input.ArticleId == Articles.Gems
            && !Context.TryPayForReplacement(ReplacementCategory.Job, CommonEvents.ItemName.ReplaceJobInstantly)) return null;
        jobs.ReplaceJobInstantly(job, Context.ServerTime, input.ArticleId);
        return CommandOutput.Server;
    }
}
