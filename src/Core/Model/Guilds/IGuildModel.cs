namespace Hollowmere.Models.Guilds;

public interface IGuildModel : IReadOnlyModel
{
    /// <summary>The id of <see cref="Current"/>.</summary>
    string? GuildId { get; }

    /// <summary>The player's guild. Null without one, and until the guild's document has arrived from the cloud.</summary>
    GuildData? Current { get; }

    /// <summary>The guild in which the player began this session.</summary>
    string? InitialGuildId { get; }

    /// <summary>The invitations that the player's guild has sent; without a guild, those that the player has received.</summary>
    IReadOnlyList<GuildInvite> Invites { get; }

    /// <summary>The join requests that the player's guild has received; without a guild, those that the player has sent.</summary>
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

    /// <summary>Returns the reference of the market for a <see cref="GuildMarketCategory"/>, or null if there is none.</summary>
    string? GetShop(string category);

    /// <summary>Returns the initial values of the form for a new guild.</summary>
    GuildSessionData GetDefaultValues();

    JobData? GetJob(string id);

    /// <summary>Appends the guild's jobs that the predicate accepts, or all.</summary>
    void GetJobs(List<JobData> result, Predicate<JobData>? predicate = null);

    /// <summary>The guild's job at this place, if the player can see it and has the level for it.</summary>
    JobData? GetJobByJobLocationId(int id);
}
