/*
 * Checks and carries out changes of membership and role. The methods that return a status read
 * roles from storage through RoleOf, stop if a rule stands against the change, and only then
 * write. Membership is held in three places that have to agree: the member document, GuildId in
 * the player's profile and MemberCount in the guild document; AddMember and Remove update all
 * three. The guild document is held by the instance and saved as a whole by Change, while members
 * are read from storage at each use.
 */
namespace Hollowmere.Server;

/// <summary>
/// A guild's documents at one moment, and the rules by which they change: the same for real and for simulated players, who are all
/// named by their storage ids. What is refused changes nothing.
/// </summary>
sealed partial class Guild(GameServer server, GuildDocument document, DateTime now)
{
    public string Id => document.GuildId;
    public GuildDocument Document => document;
    public DateTime Now => now;
    public ChatRoom Chat => new(server, Id, now);
    public GuildJobs Jobs => new(server, this);
    public GuildBuildings Buildings => new(server, this);
    public GuildTypeDefinition Type => server.Definitions.Get<GuildTypeDefinition>(document.Type);
    public List<string> MemberIds => server.Documents.Ids(Paths.Members(Id));

    public MemberDocument? Member(string? player) => server.Documents.Get<MemberDocument>(MemberPath(player));

    /// <summary>Returns null for a player who is not a member.</summary>
    public GuildRoleDefinition? RoleOf(string? player) => Member(player) is { } member ? Role(member.Role) : null;

    /// <summary>
    /// Also what first stores a new guild: AddMember reaches it through CountMembers.
    /// </summary>
    public void Change(Action<GuildDocument> change)
    {
        change(document);
        server.Documents.Set(Paths.Guild(Id), document);
    }

    /// <summary>
    /// The player must be a member, since the change would otherwise receive null.
    /// </summary>
    public void ChangeMember(string player, Func<MemberDocument, MemberDocument> change) =>
        server.Documents.Set(MemberPath(player), change(Member(player)!));

    /// <summary>Adds a member without any check.</summary>
    public void AddMember(string player, int role)
    {
        server.Documents.Set(MemberPath(player), new MemberDocument(role, now));
        server.Profiles.Change(player, profile => profile.GuildId = Id);
        CountMembers();
        var known = server.Profiles[player]!;
        // A player belongs to one guild, so whatever they had open elsewhere is withdrawn too.
        // Guilds that can no longer be found are skipped.
        foreach (string other in known.GuildInvites) server.Guilds.Find(other)?.DropInvite(player);
        foreach (string other in known.GuildJoinRequests) server.Guilds.Find(other)?.DropRequest(player);
    }

    public GuildStatus Leave(string player)
    {
        if (RoleOf(player) is not { } role) return GuildStatus.NoMember;
        // Comes before the check for the leader, so that a leader who is alone can leave, which
        // ends the guild.
        if (MemberIds.Count == 1) return Disband(player);
        if (role.IsSuperAdmin) return GuildStatus.LeaderStays;
        Remove(player);
        Chat.Tell(player, ChatMessageCategory.Leave, new(player));
        return GuildStatus.Done;
    }

    /// <summary>
    /// Removes a member whose company was deleted. If they led the guild, the member with the highest role takes over; of several, the one
    /// who joined first.
    /// </summary>
    public void RemoveDeletedPlayer(string player)
    {
        // Negating the role puts the highest first: roles 2, 3 and 3 give -2, -3 and -3, and the
        // earlier JoinedAt decides between the last two. Without other members the result is null.
        string? heir = MemberIds.Where(other => other != player).MinBy(other => (-Member(other)!.Role, Member(other)!.JoinedAt));
        if (heir is not null && RoleOf(player) is { IsSuperAdmin: true } role)
        {
            ChangeMember(heir, member => member with { Role = role.Role });
            // Leave refuses a leader while others remain, so the player steps down first.
            ChangeMember(player, member => member with { Role = role.PreviousRole });
        }
        Leave(player);
    }

    public GuildStatus Kick(string by, string player)
    {
        if (RoleOf(player) is not { } role) return GuildStatus.NoMember;
        if (RoleOf(by)?.CanKick(role.Role) != true) return GuildStatus.NotAllowed;
        Remove(player);
        Chat.Tell(by, ChatMessageCategory.Kick, new(player));
        server.Profiles.Push(player, new PlayerKickedData { GuildId = Id });
        return GuildStatus.Done;
    }

    /// <summary>Gives a member the next role. A leader who makes somebody else the leader steps down.</summary>
    public GuildStatus Promote(string by, string player, int wanted)
    {
        if (RoleOf(player) is not { } role) return GuildStatus.NoMember;
        // Naming the wanted role keeps a repeated request from promoting twice: if role 1 has
        // become 2, a second request for 2 no longer matches the next role, 3. A NextRole of 0
        // means there is none above.
        if (RoleOf(by) is not { } own || !own.CanPromote(role.Role) || role.NextRole == 0 || wanted != role.NextRole)
            return GuildStatus.NotAllowed;
        var next = Role(wanted);
        // A MaxMembers of 0 sets no limit. The leader's role is exempt, because the old leader
        // gives it up just below.
        if (!next.IsSuperAdmin && next.MaxMembers > 0 && MemberIds.Count(other => RoleOf(other)?.Role == wanted) >= next.MaxMembers)
            return GuildStatus.RoleFull;
        GiveRole(by, player, wanted, ChatMessageCategory.Promotion);
        if (next.IsSuperAdmin) GiveRole(by, by, own.PreviousRole, ChatMessageCategory.Demotion);
        return GuildStatus.Done;
    }

    public GuildStatus Demote(string by, string player, int wanted)
    {
        if (RoleOf(player) is not { } role) return GuildStatus.NoMember;
        if (RoleOf(by)?.CanDemote(role.Role) != true || role.PreviousRole == 0 || wanted != role.PreviousRole)
            return GuildStatus.NotAllowed;
        GiveRole(by, player, wanted, ChatMessageCategory.Demotion);
        return GuildStatus.Done;
    }

    public GuildStatus Disband(string by)
    {
        if (RoleOf(by) is not { IsSuperAdmin: true }) return GuildStatus.NotAllowed;
        foreach (string player in MemberIds)
        {
            Remove(player);
            if (player != by) server.Profiles.Push(player, new GuildDisbandedData { GuildId = Id });
        }
        // Dropped one by one, because each player's profile also lists this guild.
        foreach (string player in server.Documents.Ids(Paths.Invites(Id))) DropInvite(player);
        foreach (string player in server.Documents.Ids(Paths.JoinRequests(Id))) DropRequest(player);
        // Only after the members are gone: Remove reads the jobs to pay shares already earned and
        // to keep copies for the players.
        server.Documents.Clear(Paths.Jobs(Id));
        server.Documents.Clear(Paths.Quests(Id));
        server.Documents.Clear(Paths.Messages(Id));
        // Must follow the removals, since each of them saves the guild document again through
        // CountMembers.
        server.Documents.Delete(Paths.Guild(Id));
        return GuildStatus.Done;
    }

    void GiveRole(string by, string player, int role, string category)
    {
        ChangeMember(player, member => member with { Role = role });
        Chat.Tell(by, category, new(player, role));
    }

    void Remove(string player)
    {
        // Deleted first, so that CountMembers no longer finds the player.
        server.Documents.Delete(MemberPath(player));
        server.Profiles.Change(player, profile => profile.GuildId = null);
        Jobs.RemoveMember(player);
        CountMembers();
    }

    void CountMembers() => Change(guild => guild.MemberCount = MemberIds.Count);
    string MemberPath(string? player) => Paths.In(Paths.Members(Id), player);
    GuildRoleDefinition Role(int level) => server.Definitions.Get<GuildRoleDefinition>(level);
}
