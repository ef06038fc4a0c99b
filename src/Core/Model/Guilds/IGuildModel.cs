namespace Hollowmere.Models.Guilds;

public interface IGuildModel : IReadOnlyModel
{
    /// <summary>That of <see cref="Current"/>.</summary>
    string? GuildId { get; }

    /// <summary>Null without a guild, and until the guild's document has come from the cloud.</summary>
    GuildData? Current { get; }

    /// <summary>The guild in which the player began this session.</summary>
    string? InitialGuildId { get; }

    /// <summary>In a guild those that it sent, outside those that the player got.</summary>
    IReadOnlyList<GuildInvite> Invites { get; }

    /// <summary>In a guild those that it got, outside those that the player sent.</summary>
    IReadOnlyList<GuildJoinRequest> JoinRequests { get; }

    GuildRoleDefinition? PlayerRole { get; }
    int MaxMembers { get; }
    Article CreationPrice { get; }
    int GuildsLevelFrom { get; }
    bool WasInGuild { get; }

    GuildEmblem GetRandomEmblem();
    GuildJoinFailure CanJoin(GuildData data, PlayerData player);
    bool IsInvited(string? storageId);
    bool IsClaimed(string rewardId);

    /// <summary>The reference of the market that serves a <see cref="GuildMarketCategory"/>, if one does.</summary>
    string? GetShop(string category);

    /// <summary>What the form of a new guild begins with.</summary>
    GuildSessionData GetDefaultValues();

    JobData? GetJob(string id);

    /// <summary>Appends the guild's jobs that the predicate accepts, or all.</summary>
    void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null);

    /// <summary>The guild's job at this place, if the player can see it and has the level for it.</summary>
    JobData? GetJobByJobLocationId(int id);
}
