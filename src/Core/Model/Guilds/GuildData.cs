namespace Hollowmere.Models.Guilds;

/// <summary>A guild as the game shows it: the player's own or any other.</summary>
[MappedData]
public sealed class GuildData
{
    public GuildData() { }

    public GuildData(GuildSessionData data)
    {
        (Id, ShortId, Name, Description) = (data.Id, data.ShortId, data.Name, data.Description);
        (Type, Emblem, Language, LevelFrom) = (data.Type, data.Emblem, data.Language, data.LevelFrom);
        (Version, League, MemberCount) = (data.Version, data.League, data.MemberCount);
    }

    [MappedValue("GuildId")] public string Id { get; set; } = "";
    public string ShortId { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public int Type { get; set; }
    public GuildEmblem Emblem { get; set; }
    public int Language { get; set; }
    public int LevelFrom { get; set; }
    public int Version { get; set; }
    public LeagueData League { get; set; }
    public int MemberCount { get; set; }

    /// <summary>Empty unless the members were requested, too.</summary>
    [MappedValue("members")] public List<GuildMember> Members { get; set; } = [];

    public void Add(GuildMember member) => Members.Add(member);
    public void Remove(GuildMember member) => Members.Remove(member);
    public GuildMember? GetMember(string? storageId) => Members.Find(member => member.StorageId == storageId);

    /// <summary>Returns the fields that can be edited, and those that identify the guild and its version.</summary>
    public GuildSessionData ToSessionData() => new()
    {
        Id = Id,
        ShortId = ShortId,
        Name = Name,
        Description = Description,
        Type = Type,
        Emblem = Emblem,
        Language = Language,
        LevelFrom = LevelFrom,
        Version = Version,
    };
}

/// <summary>A member of a guild. Two members are equal if they are the same player, whatever their roles.</summary>
[MappedData]
public sealed class GuildMember(string storageId, int role, DateTime joinedAt) : IEquatable<GuildMember>
{
    public GuildMember() : this("", 0, default) { }

    public string StorageId { get; set; } = storageId;
    public int Role { get; set; } = role;
    public DateTime JoinedAt { get; set; } = joinedAt;

    public bool Equals(GuildMember? other) => other is not null && StorageId == other.StorageId;
    public override bool Equals(object? obj) => Equals(obj as GuildMember);
    public override int GetHashCode() => StorageId.GetHashCode(StringComparison.Ordinal);
}

/// <param name="SourceId">The member who invites.</param>
/// <param name="TargetId">The invited player.</param>
public sealed record GuildInvite(string Id, string GuildId, string SourceId, string TargetId);

/// <param name="Status">One of <see cref="JoinRequestStatus"/>.</param>
/// <param name="TargetId">The player who asks.</param>
public sealed record GuildJoinRequest(string Id, string GuildId, string Status, string TargetId);

public static class JoinRequestStatus
{
    public const string Pending = "created";

    /// <summary>The guild said yes; the player has yet to confirm.</summary>
    public const string Accepted = "accepted";
}

public enum GuildJoinFailure
{
    None = 0,
    GuildFull = 1,
    PlayerLevelTooLow = 2,
    GuildClosed = 3,
    RequestAlreadySent = 4,
    AlreadyInGuild = 5,
}
