namespace Hollowmere.Models.Guilds;

public readonly record struct SendGuildJoinRequestInput(string GuildId) : ICommandInputData;

[Command("Guild:JoinRequest:Send", IsAsync = true)]
public sealed class SendGuildJoinRequest : GuildRequest<SendGuildJoinRequestInput>;

public readonly record struct CancelGuildJoinRequestInput(string GuildId) : ICommandInputData;

[Command("Guild:JoinRequest:Cancel", IsAsync = true)]
public sealed class CancelGuildJoinRequest : GuildRequest<CancelGuildJoinRequestInput>;

public readonly record struct AcceptGuildJoinRequestInput(string GuildId, string TargetId) : ICommandInputData;

[Command("Guild:JoinRequest:Accept", IsAsync = true)]
public sealed class AcceptGuildJoinRequest : GuildRequest<AcceptGuildJoinRequestInput>;

public readonly record struct RejectGuildJoinRequestInput(string GuildId, string TargetId) : ICommandInputData;

[Command("Guild:JoinRequest:Reject", IsAsync = true)]
public sealed class RejectGuildJoinRequestCommand : GuildRequest<RejectGuildJoinRequestInput>;

/// <summary>Sent after a guild has accepted the player's request, to become a member.</summary>
public readonly record struct ConfirmGuildJoinRequestInput(string GuildId) : ICommandInputData;

[Command("Guild:JoinRequest:Confirm", IsAsync = true)]
public sealed class ConfirmGuildJoinRequest : GuildRequest<ConfirmGuildJoinRequestInput>;
