namespace Hollowmere.Server;

/// <summary>
/// Handles what a player wants from a guild. The game checks next to nothing before it sends such a request, since others act meanwhile. So
/// no request is refused; its answer has a status instead.
/// </summary>
sealed class GuildRequests : Life
{
    readonly GameServer _server;

    public GuildRequests(GameServer server)
    {
        _server = server;
        var companions = server.Companions;
        On<JoinGuildInput>(wish => wish.GuildId, (guild, me, _) => guild.Join(me), _ => new GuildJoinedData());
        On<LeaveGuildInput>(wish => wish.GuildId, (guild, me, _) => guild.Leave(me), _ => new GuildLeftData());
        On<DisbandGuildInput>(wish => wish.GuildId, (guild, me, _) => guild.Disband(me), _ => new GuildDisbandedData());

        On<SendGuildInviteInput>(wish => wish.GuildId,
            (guild, me, wish) => companions.PlanReaction(guild.Invite(me, wish.TargetId), Intent.FollowInvite, guild, wish.TargetId),
            wish => new GuildInviteSentData { TargetId = wish.TargetId });
        On<CancelGuildInviteInput>(wish => wish.GuildId, (guild, me, wish) => guild.Uninvite(me, wish.TargetId),
            wish => new GuildInviteCanceledData { TargetId = wish.TargetId });
        On<AcceptGuildInviteInput>(wish => wish.GuildId, (guild, me, _) => guild.FollowInvite(me), _ => new GuildInviteAcceptedData());
        On<RejectGuildInviteInput>(wish => wish.GuildId, (guild, me, _) => guild.DropInvite(me), _ => new GuildInviteRejectedData());

        On<SendGuildJoinRequestInput>(wish => wish.GuildId,
            (guild, me, _) => companions.PlanReaction(guild.Ask(me), Intent.AnswerRequest, guild, me), _ => new GuildJoinRequestSentData());
        On<CancelGuildJoinRequestInput>(
            wish => wish.GuildId, (guild, me, _) => guild.DropRequest(me), _ => new GuildJoinRequestCanceledData());
        On<ConfirmGuildJoinRequestInput>(
            wish => wish.GuildId, (guild, me, _) => guild.Confirm(me), _ => new GuildJoinRequestConfirmedData());
        On<AcceptGuildJoinRequestInput>(wish => wish.GuildId,
            (guild, me, wish) => companions.PlanReaction(guild.Answer(me, wish.TargetId, yes: true), Intent.Confirm, guild, wish.TargetId),
            wish => new GuildJoinRequestAcceptedData { TargetId = wish.TargetId });
        On<RejectGuildJoinRequestInput>(wish => wish.GuildId, (guild, me, wish) => guild.Answer(me, wish.TargetId, yes: false),
            wish => new GuildJoinRequestRejectedData { TargetId = wish.TargetId });

        On<PromoteMemberInput>(wish => wish.GuildId, (guild, me, wish) => guild.Promote(me, wish.TargetId, wish.Role),
            wish => new MemberPromotedData { TargetId = wish.TargetId, Role = wish.Role });
        On<DemoteMemberInput>(wish => wish.GuildId, (guild, me, wish) => guild.Demote(me, wish.TargetId, wish.Role),
            wish => new MemberDemotedData { TargetId = wish.TargetId, Role = wish.Role });
        On<KickMemberInput>(wish => wish.GuildId, (guild, me, wish) => guild.Kick(me, wish.TargetId),
            wish => new MemberKickedData { TargetId = wish.TargetId });

        On<CompleteGuildJobInput>(wish => wish.GuildId,
            (guild, me, wish) => companions.PlanReaction(guild.Jobs.Complete(me, wish.JobId), Intent.Cheer, guild, me),
            wish => new GuildJobCompletedData { JobId = wish.JobId });
    }

    void On<TWish>(Func<TWish, string> guildOf, Func<Guild, string, TWish, GuildStatus> act, Func<TWish, GuildAnswerData> answerTo)
        where TWish : ICommandInputData => Handle<TWish>((player, wish) =>
    {
        _server.Guilds.CreateDocuments();
        _server.Companions.Live(player.StorageId);
        var answer = answerTo(wish);
        answer.GuildId = guildOf(wish);
        answer.Status =
            (int)(_server.Guilds.Find(answer.GuildId) is { } guild ? act(guild, player.StorageId, wish) : GuildStatus.NoSuchGuild);
        player.Send(answer);
        return Refusal.None;
    });
}
