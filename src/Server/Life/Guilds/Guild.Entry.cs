/*
 * Takes a player from outside the guild to membership. Join, Confirm and FollowInvite each get a
 * fresh verdict from CheckApplicant and pass it to Admit, which adds the player only on Done. A
 * request needs three calls in order: Ask stores it as Pending, Answer marks it Accepted, and
 * Confirm admits. Requests and invitations are recorded twice, as a document under the guild and
 * as the guild's id in the player's profile; both must change together, because AddMember finds
 * what to withdraw through the profile.
 */
namespace Hollowmere.Server;

// The three ways into a guild: joining an open one, a request, an invitation.
sealed partial class Guild
{
    public JoinRequestDocument? RequestOf(string? player) => server.Documents.Get<JoinRequestDocument>(RequestPath(player));
    public bool IsExpecting(string player) => RequestOf(player) is not null || server.Documents.Has(InvitePath(player));
    /// <summary>
    /// Counts accepted requests too, until the player confirms or the request is dropped.
    /// </summary>
    public int OpenRequests => server.Documents.Ids(Paths.JoinRequests(Id)).Count;

    /// <summary>
    /// Returns what speaks against a player as a new member, whichever way they come. An invited player may be below the level that the
    /// guild asks for.
    /// </summary>
    public GuildStatus CheckApplicant(string player, bool isInvited = false) => server.Profiles[player] switch
    {
        null => GuildStatus.NoMember,
        { GuildId: not null } => GuildStatus.AlreadyInGuild,
        _ when document.MemberCount >= server.Guilds.MaxMembers => GuildStatus.Full,
        { Level: var level } when level < (isInvited ? server.Guilds.LevelFrom : document.LevelFrom) => GuildStatus.LevelTooLow,
        _ => GuildStatus.Done,
    };

    public GuildStatus Join(string player) => Type.AllowsDirectJoin ? Admit(player, CheckApplicant(player)) : GuildStatus.NotThatWay;

    public GuildStatus Ask(string player)
    {
        if (!Type.AllowsJoinRequest) return GuildStatus.NotThatWay;
        if (CheckApplicant(player) is not GuildStatus.Done and var against) return against;
        // Asking twice succeeds without a second document or chat message.
        if (RequestOf(player) is not null) return GuildStatus.Done;
        var request = new JoinRequestDocument(Guid.NewGuid().ToString(), JoinRequestStatus.Pending);
        server.Documents.Set(RequestPath(player), request);
        server.Profiles.Change(player, profile => profile.GuildJoinRequests.Add(Id));
        Chat.Post(player, ChatMessageCategory.JoinRequest, WireJson.Write(new JoinRequestData(request.Uid, player)));
        return GuildStatus.Done;
    }

    public GuildStatus Answer(string by, string player, bool yes)
    {
        if (RoleOf(by) is not { CanHandleJoinRequest: true }) return GuildStatus.NotAllowed;
        // An accepted request no longer matches, so it can be neither refused nor accepted again.
        if (RequestOf(player) is not { Status: JoinRequestStatus.Pending } request) return GuildStatus.NoRequest;
        if (!yes) return DropRequest(player);
        // The request stays pending, so it can be answered again once there is room.
        if (document.MemberCount >= server.Guilds.MaxMembers) return GuildStatus.Full;
        server.Documents.Set(RequestPath(player), request with { Status = JoinRequestStatus.Accepted });
        return GuildStatus.Done;
    }

    /// <summary>
    /// Checks again, because the guild may have filled up or the player joined another since the
    /// answer. The guild's own level no longer counts: if it rose from 10 to 20 after a player of
    /// level 12 was accepted, they still get in, provided the general minimum allows it.
    /// </summary>
    public GuildStatus Confirm(string player) =>
        RequestOf(player) is { Status: JoinRequestStatus.Accepted }
            ? Admit(player, CheckApplicant(player, isInvited: true)) : GuildStatus.NoRequest;

    public GuildStatus DropRequest(string player)
    {
        if (!server.Documents.Delete(RequestPath(player))) return GuildStatus.NoRequest;
        server.Profiles.Change(player, profile => profile.GuildJoinRequests.Remove(Id));
        return GuildStatus.Done;
    }

    public GuildStatus Invite(string by, string player)
    {
        if (RoleOf(by) is not { CanInvite: true } || !Type.AllowsInvite) return GuildStatus.NotAllowed;
        // AlreadyInGuild speaks to the applicant; here the inviter gets the answer, so it becomes
        // Taken.
        if (CheckApplicant(player, isInvited: true) is not GuildStatus.Done and var against)
            return against == GuildStatus.AlreadyInGuild ? GuildStatus.Taken : against;
        if (server.Documents.Has(InvitePath(player))) return GuildStatus.Done;
        server.Documents.Set(InvitePath(player), new InviteDocument(Guid.NewGuid().ToString(), by));
        server.Profiles.Change(player, profile => profile.GuildInvites.Add(Id));
        Chat.Tell(by, ChatMessageCategory.Invitation, new(player));
        return GuildStatus.Done;
    }

    public GuildStatus Uninvite(string by, string player) =>
        RoleOf(by) is { CanInvite: true } ? DropInvite(player) : GuildStatus.NotAllowed;

    /// <summary>
    /// Does not look at the guild's type, so an invitation outlives a change to a type that allows
    /// none.
    /// </summary>
    public GuildStatus FollowInvite(string player) =>
        server.Documents.Has(InvitePath(player)) ? Admit(player, CheckApplicant(player, isInvited: true)) : GuildStatus.NoInvitation;

    public GuildStatus DropInvite(string player)
    {
        if (!server.Documents.Delete(InvitePath(player))) return GuildStatus.NoInvitation;
        server.Profiles.Change(player, profile => profile.GuildInvites.Remove(Id));
        return GuildStatus.Done;
    }

    /// <summary>
    /// AddMember also withdraws the request or invitation that led here, so no caller has to.
    /// </summary>
    GuildStatus Admit(string player, GuildStatus verdict)
    {
        if (verdict != GuildStatus.Done) return verdict;
        server.Companions.PlanWelcome(this, player);
        AddMember(player, GuildRoleDefinition.Lowest);
        Chat.Tell(player, ChatMessageCategory.Join, new(player));
        return GuildStatus.Done;
    }

    string RequestPath(string? player) => Paths.In(Paths.JoinRequests(Id), player);
    string InvitePath(string? player) => Paths.In(Paths.Invites(Id), player);
}
