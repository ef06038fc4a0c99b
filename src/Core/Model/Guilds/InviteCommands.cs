namespace Hollowmere.Models.Guilds;

public readonly record struct SendGuildInviteInput(string GuildId, string TargetId) : ICommandInputData;

[Command("Guild:Invite:Send", IsAsync = true)]
public sealed class SendGuildInviteCommand : CommandBase<GameModelContext, SendGuildInviteInput>
{
    protected override ICommandOutputData? Execute(SendGuildInviteInput input) =>
        Context.Get<GuildModel>().GuildId is { } own && own == input.GuildId ? CommandOutput.Server : null;
}

public readonly record struct CancelGuildInviteInput(string GuildId, string TargetId) : ICommandInputData;

[Command("Guild:Invite:Cancel", IsAsync = true)]
public sealed class CancelGuildInvite : GuildRequest<CancelGuildInviteInput>;

public readonly record struct AcceptGuildInviteInput(string GuildId) : ICommandInputData;

[Command("Guild:Invite:Accept", IsAsync = true)]
public sealed class AcceptGuildInvite : GuildRequest<AcceptGuildInviteInput>;

public readonly record struct RejectGuildInviteInput(string GuildId) : ICommandInputData;

[Command("Guild:Invite:Reject", IsAsync = true)]
public sealed class RejectGuildInviteCommand : GuildRequest<RejectGuildInviteInput>;
