namespace Hollowmere.Models.Jobs;

public sealed class NewJobReceivedData : ICommandData
{
    public JobSessionData? Job { get; set; }
}

[BackendCommand("Map:NewJob")]
public sealed class NewJobReceivedCommand : BackendCommandBase<GameModelContext, NewJobReceivedData>
{
    protected override void Execute(NewJobReceivedData data)
    {
        var job = Context.Get<JobModel>().AddJob(data.Job);
        Context.EventAggregator.Trigger(new JobEvents.OnJobReceived(job));
    }
}

public sealed class UpdateJobData : ICommandData
{
    public JobSessionData Job { get; set; } = new();
}

[BackendCommand(CommandName)]
public sealed class UpdateJobCommand : BackendCommandBase<GameModelContext, UpdateJobData>
{
    const string CommandName = "Job:Update";

    protected override void Execute(UpdateJobData data)
    {
        if (Context.Get<JobModel>().UpdateJob(data.Job) is not { } job)
            Log.Error($"Failed to update job id={data.Job.Id}", CommandName);
        else if (JobSettings.LogUpdate)
            Log.Debug($"Updated job={job.UniqueId}, collectable from {job.CollectableFrom}.", CommandName);
    }
}
