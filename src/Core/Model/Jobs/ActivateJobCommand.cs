/*
 * Starts a job's bonus timer by passing JobModel the server time plus the bonus duration. Without
 * a job, a bonus or a line, it returns null and changes nothing.
 */
namespace Hollowmere.Models.Jobs;

public record struct ActivateJobInput(int JobLocationId) : ICommandInputData;

/// <summary>Starts the time limit for the job's bonus.</summary>
[Command("Job:Activate")]
public sealed class ActivateJobCommand : CommandBase<GameModelContext, ActivateJobInput>
{
    protected override ICommandOutputData? Execute(ActivateJobInput input)
    {
        var jobs = Context.Get<JobModel>();
        if (jobs.GetJobByJobLocationId(input.JobLocationId) is not { } job || !job.HasBonus()) return null;
        // GetBonusDuration would count a missing line as Sequence 0, so such jobs must stop here.
        if (job.GetLine(Context) is null) return null;

        jobs.ActivateJob(job, Context.ServerTime + job.GetBonusDuration(Context));
        return CommandOutput.Server;
    }
}
