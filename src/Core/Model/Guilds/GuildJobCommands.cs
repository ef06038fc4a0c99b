/*
 * Completes a guild job in two steps. The command removes the player's own copy from the job model
 * and passes the request to the server; the successful answer then removes the job from the guild
 * model.
 */
namespace Hollowmere.Models.Guilds;

public readonly record struct CompleteGuildJobInput(string GuildId, string JobId) : ICommandInputData;

/// <summary>Completes a job of the guild. This pays nothing: each member who delivered gets their share as a gift.</summary>
[Command("Guild:Job:Complete", IsAsync = true)]
public sealed class CompleteGuildJob : CommandBase<GameModelContext, CompleteGuildJobInput>
{
    protected override ICommandOutputData? Execute(CompleteGuildJobInput input)
    {
        var jobs = Context.Get<JobModel>();
        if (jobs.GetJobById(input.JobId) is not { } job) return null;
        jobs.RemoveJob(job);
        return CommandOutput.Server;
    }
}

public sealed class GuildJobCompletedData : GuildAnswerData
{
    public string JobId { get; set; } = "";
}

[BackendCommand("Guild:Job:Complete")]
public sealed class GuildJobCompleted : GuildAnswer<GuildJobCompletedData>
{
    protected override void Succeed(GuildJobCompletedData data)
    {
        // An answer for a guild that the player has since left or changed is ignored.
        if (Guild.GuildId != data.GuildId) return;
        Guild.RemoveJob(data.JobId);
        var jobs = Context.Get<JobModel>();
        // The command has usually removed this copy already, so finding none is normal.
        if (jobs.GetJobById(data.JobId) is { } job) jobs.RemoveJob(job);
    }
}
