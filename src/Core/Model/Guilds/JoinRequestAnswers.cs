namespace Hollowmere.Models.Guilds;

[MappedData]
public sealed class GuildJoinRequestSentData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildJoinRequestSent : GuildAnswer<GuildJoinRequestSentData>
{
    public const string CommandName = "Guild:JoinRequest:Send";

    protected override void Fail(GuildJoinRequestSentData data)
    {
        Log.Error($"Sending guild join request failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnJoinRequestSendFailed(data.GuildId, data.Status));
    }
}

[MappedData]
public sealed class GuildJoinRequestCanceledData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildJoinRequestCanceled : GuildAnswer<GuildJoinRequestCanceledData>
{
    public const string CommandName = "Guild:JoinRequest:Cancel";

    protected override void Succeed(GuildJoinRequestCanceledData data) => Tell(new GuildEvents.OnJoinRequestCancelled(data.GuildId));

    protected override void Fail(GuildJoinRequestCanceledData data)
    {
        Log.Error($"JoinRequest cancel failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnJoinRequestCancelFailed(data.GuildId, data.Status));
    }
}

[MappedData]
public sealed class GuildJoinRequestAcceptedData : GuildMemberAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildJoinRequestAccepted : GuildAnswer<GuildJoinRequestAcceptedData>
{
    public const string CommandName = "Guild:JoinRequest:Accept";

    protected override void Succeed(GuildJoinRequestAcceptedData data) =>
        Tell(new GuildEvents.OnJoinRequestAccepted(data.GuildId, data.TargetId));

    protected override void Fail(GuildJoinRequestAcceptedData data)
    {
        Log.Error($"JoinRequest accept failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnJoinRequestAcceptFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class GuildJoinRequestRejectedData : GuildMemberAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildJoinRequestRejected : GuildAnswer<GuildJoinRequestRejectedData>
{
    public const string CommandName = "Guild:JoinRequest:Reject";

    protected override void Succeed(GuildJoinRequestRejectedData data) =>
        Tell(new GuildEvents.OnJoinRequestRejected(data.GuildId, data.TargetId));

    protected override void Fail(GuildJoinRequestRejectedData data)
    {
        Log.Error($"JoinRequest reject failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnJoinRequestRejectFailed(data.GuildId, data.TargetId, data.Status));
    }
}

[MappedData]
public sealed class GuildJoinRequestConfirmedData : GuildAnswerData;

[BackendCommand(CommandName)]
public sealed class GuildJoinRequestConfirmed : GuildAnswer<GuildJoinRequestConfirmedData>
{
    public const string CommandName = "Guild:JoinRequest:Confirm";

    protected override void Succeed(GuildJoinRequestConfirmedData data) => Guild.Join(data.GuildId, GuildRoleDefinition.Lowest);

    protected override void Fail(GuildJoinRequestConfirmedData data)
    {
        Log.Error($"Confirming the request to join guild '{data.GuildId}' failed with status '{data.Status}'.", CommandName);
        Tell(new GuildEvents.OnJoinRequestConfirmFailed(data.GuildId, data.Status));
    }
}
