namespace Hollowmere.Models.Guilds;

/// <param name="Role">The member's new role.</param>
public readonly record struct PromoteMemberInput(string GuildId, string TargetId, int Role) : ICommandInputData;

[Command("Guild:Member:Promote", IsAsync = true)]
public sealed class PromoteMember : GuildRequest<PromoteMemberInput>;

/// <param name="Role">The member's new role.</param>
public readonly record struct DemoteMemberInput(string GuildId, string TargetId, int Role) : ICommandInputData;

[Command("Guild:Member:Demote", IsAsync = true)]
public sealed class DemoteMember : GuildRequest<DemoteMemberInput>;

public readonly record struct KickMemberInput(string GuildId, string TargetId) : ICommandInputData;

[Command("Guild:Member:Kick", IsAsync = true)]
public sealed class KickMember : GuildRequest<KickMemberInput>;
