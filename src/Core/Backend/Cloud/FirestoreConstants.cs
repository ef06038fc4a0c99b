namespace Hollowmere.Backend;

/// <summary>The names of collections and fields in the cloud that are not taken from the members of a record.</summary>
public static class FirestoreConstants
{
    // A player.
    public const string NameField = "Name";
    public const string LevelField = "Level";
    public const string AvatarIdField = "AvatarId";
    public const string CompanyRankField = "CompanyRank";
    public const string CompanyValueField = "CompanyValue";
    public const string GuildIdField = "GuildId";
    public const string LastActiveAtField = "LastActiveAt";
    public const string InvitesField = "GuildInvites";
    public const string JoinRequestsField = "GuildJoinRequests";

    // A guild and its collections.
    public const string LeagueId = "LeagueId";
    public const string LeagueExpiresAt = "LeagueExpiresAt";
    public const string MembersCollection = "members";
    public const string InvitesCollection = "invites";
    public const string JoinRequestsCollection = "join_requests";
    public const string JobsCollection = "jobs";
    public const string QuestsCollection = "quests";
    public const string SourceIdField = "InitiatorId";
    public const string StatusField = "Status";
    public const string UidField = "Uid";
    public const string CompletedAt = "CompletedAt";

    // An option of a question.
    public const string VoteCount = "VoteCount";
}
