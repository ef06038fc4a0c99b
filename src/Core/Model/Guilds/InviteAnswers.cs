namespace Hollowmere.Models.Guilds;

[MappedData]
public sealed class GuildInviteSentData : GuildMemberAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildInviteSent : GuildAnswer<GuildInviteSentData>
{
    public const string CommandName = "Guild:Invite:Send";

    protected override void Fail(GuildInviteSentData data)
    {
        Log.Error($"Sending invite for guild '{data.GuildId}' to player '{data.TargetId}' failed wit status {data.Status}", CommandName);
        Tell(new GuildEvents.OnInviteSendFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class GuildInviteCanceledData : GuildMemberAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildInviteCanceled : GuildAnswer<GuildInviteCanceledData>
{
    public const string CommandName = "Guild:Invite:Cancel";

    protected override void Fail(GuildInviteCanceledData data)
    {
        Log.Error(
            $"Failed to cancel invite for guild '{data.GuildId}' to player '{data.TargetId}' with status {data.Status}.", CommandName);
        Tell(new GuildEvents.OnInviteCancelFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class GuildInviteAcceptedData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildInviteAccepted : GuildAnswer<GuildInviteAcceptedData>
{
    public const string CommandName = "Guild:Invite:Accept";

    protected override void Succeed(GuildInviteAcceptedData data) => Guild.Join(data.GuildId, GuildRoleDefinition.Lowest);

    protected override void Fail(GuildInviteAcceptedData data)
    {
        Log.Error($"Accepting guild invite '{data.GuildId}' failed.", CommandName);
        Tell(new GuildEvents.OnInviteAcceptFailed(data.GuildId, data.Status));
    }
}

[MappedData]
public sealed class GuildInviteRejectedData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildInviteRejected : GuildAnswer<GuildInviteRejectedData>
{
    public const string CommandName = "Guild:Invite:Reject";

    protected override void Succeed(GuildInviteRejectedData data) => Tell(new GuildEvents.OnInviteRejected(data.GuildId));

    protected override void Fail(GuildInviteRejectedData data)
    {
        Log.Error($"Invite reject for guild '{data.GuildId}' failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnInviteRejectFailed(data.GuildId, data.Status));
    }
}
