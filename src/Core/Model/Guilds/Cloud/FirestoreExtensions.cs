/*
 * Turns Firestore snapshots into the game's player, guild, invite, join request, job and region
 * quest records. Player, invite and request fields are read one by one with fallbacks, while the
 * other records are mapped by MapConverter and, where needed, completed by hand. A guild takes two
 * steps: ToGuildData builds it from its own document, then UpdateMembers fills in its members from
 * theirs.
 */
using static Hollowmere.Backend.FirestoreConstants;

namespace Hollowmere.Models.Guilds;

/// <summary>Converts documents of the cloud into records. The nullable ones are null if the document does not exist.</summary>
public static class FirestoreExtensions
{
    public static PlayerData? ToPlayerData(this DocumentSnapshot snapshot)
    {
        if (!snapshot.Exists) return null;
        var record = new PlayerSessionData
        {
            PlayerName = snapshot.Text(NameField) ?? "N/A",
            PlayerLevel = snapshot.Number(LevelField) ?? 1,
            AvatarId = snapshot.Number(AvatarIdField) ?? 1,
            GuildId = snapshot.Text(GuildIdField),
            Company = new() { Rank = snapshot.Number(CompanyRankField) ?? 1, Value = snapshot.Number(CompanyValueField) ?? 0 },
        };
        return new(record) { StorageId = snapshot.Id, LastActiveAt = snapshot.Moment(LastActiveAtField) ?? default };
    }

    /// <summary>
    /// The document's own id names the target, and the guild is taken from the document's place in
    /// the tree, not from a field.
    /// </summary>
    public static GuildInvite? ToGuildInvite(this DocumentSnapshot snapshot) => snapshot.Exists
        ? new(snapshot.Text(UidField) ?? "", GuildOf(snapshot), snapshot.Text(SourceIdField) ?? "", TargetId: snapshot.Id)
        : null;

    public static GuildJoinRequest? ToGuildJoinRequest(this DocumentSnapshot snapshot) => snapshot.Exists
        ? new(snapshot.Text(UidField) ?? "", GuildOf(snapshot), snapshot.Text(StatusField) ?? "", TargetId: snapshot.Id)
        : null;

    public static JobSessionData ToJobSession(this DocumentSnapshot snapshot) => MapConverter.ConvertTo<JobSessionData>(snapshot.Fields)!;

    /// <summary>
    /// Converts a region quest. The document holds only the milestone; the progress is looked up in the milestone's definition.
    /// </summary>
    public static RegionQuestSessionData ToQuest(this DocumentSnapshot snapshot, List<RegionQuestMilestoneDefinition> milestones)
    {
        var quest = MapConverter.ConvertTo<RegionQuestSessionData>(snapshot.Fields)!;
        // Both values must match: a quest at location 3 with milestone 2 takes its progress from
        // the row for 3 and 2. Without such a row the quest is still returned, with progress 0.
        var reached = milestones.Find(row => row.JobLocationId == quest.JobLocationId && row.Milestone == quest.Milestone);
        if (reached is null)
            Log.Error(
                $"No RegionQuestMilestoneDefinition found for snapshot with id {snapshot.Id}. Progress value will not match milestone.",
                nameof(FirestoreExtensions));
        quest.Progress = reached?.Progress ?? 0;
        return quest;
    }

    /// <summary>Reads a date that is stored as text; null if the field holds none.</summary>
    public static DateTime? Date(this DocumentSnapshot snapshot, string field) =>
        DateTime.TryParse(snapshot.Text(field), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date) ? date : null;

    /// <summary>
    /// Climbs from the document to its collection and on to the document that owns it, so a path
    /// like a/g1/b/p1 gives g1. A document in a root collection has no such owner and would throw
    /// here.
    /// </summary>
    static string GuildOf(DocumentSnapshot snapshot) => snapshot.Reference.Parent.Parent!.Id;
}

public static class FirestoreGuildExtensions
{
    /// <summary>Converts a guild without its members, which have documents of their own.</summary>
    public static GuildData? ToGuildData(this DocumentSnapshot snapshot)
    {
        if (!snapshot.Exists) return null;
        var guild = MapConverter.ConvertTo<GuildSessionData>(snapshot.Fields)!;
        // LeagueEnd runs before the assignment, so it can still read the League that came from the
        // mapping.
        guild.League = new(snapshot.Number(LeagueId) ?? 0, LeagueEnd(snapshot, guild));
        return new(guild);
    }

    public static void UpdateMembers(this GuildData guild, QuerySnapshot snapshot)
    {
        // The list is rebuilt, so members absent from the snapshot disappear, and MemberCount then
        // follows the list.
        guild.Members.Clear();
        foreach (var document in snapshot.Documents)
        {
            var member = MapConverter.ConvertTo<GuildMember>(document.Fields)!;
            member.StorageId = document.Id;
            guild.Add(member);
        }
        guild.MemberCount = guild.Members.Count;
    }

    static DateTime LeagueEnd(DocumentSnapshot snapshot, GuildSessionData guild)
    {
        // Without a text the mapped expiry stays; a text that is no date is logged and gives the
        // default DateTime.
        if (string.IsNullOrEmpty(snapshot.Text(LeagueExpiresAt))) return guild.League.ExpiresAt;
        if (snapshot.Date(LeagueExpiresAt) is { } end) return end;
        Log.Error($"Failed to convert league expiration date for guild with id '{guild.Id}'.", nameof(FirestoreGuildExtensions));
        return default;
    }
}
