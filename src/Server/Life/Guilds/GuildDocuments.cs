using Newtonsoft.Json;

namespace Hollowmere.Server;

// The members of these records are the fields of the documents, under the names that the game reads.

sealed class GuildDocument
{
    public string GuildId { get; set; } = "";
    public string ShortId { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int Type { get; set; }
    public GuildEmblem Emblem { get; set; }
    public int Language { get; set; }
    public int LevelFrom { get; set; }
    public int Version { get; set; }
    public int MemberCount { get; set; }
    public int LeagueId { get; set; }

    /// <summary>The league before the guild's last move, which happened at <see cref="MovedAt"/>.</summary>
    public int FormerLeagueId { get; set; }

    public DateTime MovedAt { get; set; }

    public int LeagueBefore(DateTime time) => MovedAt >= time ? FormerLeagueId : LeagueId;

    public void MoveTo(int league, DateTime time) => (FormerLeagueId, LeagueId, MovedAt) = (LeagueId, league, time);

    public GuildSessionData ToSessionData() => new()
    {
        Id = GuildId,
        ShortId = ShortId,
        Name = Name,
        Description = Description,
        Type = Type,
        Emblem = Emblem,
        Language = Language,
        LevelFrom = LevelFrom,
        Version = Version,
        MemberCount = MemberCount,
        League = new(LeagueId, default),
    };
}

/// <param name="Role">The level of the member's role.</param>
/// <param name="Jobs">The number of completed jobs to which the member has delivered.</param>
sealed record MemberDocument(int Role, DateTime JoinedAt, int Jobs = 0);

sealed record InviteDocument(string Uid, string InitiatorId);

sealed record JoinRequestDocument(string Uid, string Status);

sealed record MessageDocument(
    string Author, string Category, string Content, [property: JsonConverter(typeof(CloudValueConverter))] DateTime SentAt);

sealed class GuildJobDocument
{
    public string Id { get; set; } = "";
    public int JobLocationId { get; set; }
    public int JobType { get; set; }
    public int Duration { get; set; }
    public Article RequiredArticle { get; set; }
    public List<JobRequirementData> Requirements { get; set; } = [];
    public Reward Reward { get; set; }
    public int JobLevel { get; set; } = 1;
    public int CurrentArticleAmount { get; set; }
    public DateTime FinishedAt { get; set; }
    public DateTime CompletableFrom { get; set; }

    /// <summary>What one member was meant to deliver when the job was made.</summary>
    public int Portion { get; set; }

    /// <summary>How much each member has delivered, by storage id.</summary>
    public Dictionary<string, int> Shares { get; set; } = [];

    /// <summary>When the last train of each member is back, by storage id.</summary>
    public Dictionary<string, DateTime> Returns { get; set; } = [];

    [JsonIgnore]
    public int Rest => Math.Max(0, RequiredArticle.Amount - CurrentArticleAmount);
}

/// <param name="JobLocationId">One of the places at which guilds work.</param>
/// <param name="Milestone">How far the guild has built it.</param>
sealed record GuildQuestDocument(int JobLocationId, int Milestone);

/// <summary>The result of a request that concerns a guild. The game has a text for each in its table of status codes.</summary>
enum GuildStatus
{
    Done = 0,
    AlreadyInGuild = 20001,
    TooPoor = 20002,
    NameTaken = 20003,
    Outdated = EditGuildCommand.OutdatedData,
    Full = 20101,
    LevelTooLow = 20102,
    NoSuchGuild = EditGuildCommand.NotFound,
    NotThatWay = 20104,
    NotAllowed = EditGuildCommand.EditNotAllowed,
    NoMember = 20202,
    Taken = 20203,
    LeaderStays = 20204,
    RoleFull = 20205,
    NoInvitation = 20301,
    NoRequest = 20302,
    JobNotReady = 20401,
}
