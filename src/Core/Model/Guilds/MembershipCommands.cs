namespace Hollowmere.Models.Guilds;

/// <summary>A request that changes nothing here: the server decides, and answers with its command of the same name.</summary>
public abstract class GuildRequest<TInput> : CommandBase<GameModelContext, TInput> where TInput : ICommandInputData
{
    protected override ICommandOutputData? Execute(TInput input) => CommandOutput.Server;
}

public readonly record struct JoinGuildInput(string GuildId) : ICommandInputData;

[Command("Guild:Join", IsAsync = true)]
public sealed class JoinGuild : GuildRequest<JoinGuildInput>;

public readonly record struct LeaveGuildInput(string GuildId) : ICommandInputData;

[Command("Guild:Leave", IsAsync = true)]
public sealed class LeaveGuildCommand : CommandBase<GameModelContext, LeaveGuildInput>
{
    protected override ICommandOutputData? Execute(LeaveGuildInput input)
    {
        if (!string.IsNullOrEmpty(input.GuildId)) return CommandOutput.Server;
        Context.EventAggregator.TriggerAsync(new GuildEvents.OnGuildLeaveFailed(input.GuildId, Status: 0));
        return null;
    }
}

public readonly record struct DisbandGuildInput(string GuildId) : ICommandInputData;

/// <summary>Leaves the guild at once, without waiting for the server's answer.</summary>
[Command("Guild:Disband", IsAsync = true)]
public sealed class DisbandGuildCommand : CommandBase<GameModelContext, DisbandGuildInput>
{
    protected override ICommandOutputData? Execute(DisbandGuildInput input)
    {
        var guild = Context.Get<GuildModel>();
        if (guild.GuildId is not { } own || own != input.GuildId) return null;
        guild.Leave(own);
        guild.Disband(own);
        return CommandOutput.Server;
    }
}
