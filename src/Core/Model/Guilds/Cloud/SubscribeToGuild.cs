/*
 * Listens to the cloud document of the player's guild and copies what arrives into the models. Run
 * drops the old listeners and subscribes to the guild alone; the first valid snapshot of it then
 * adds listeners for members, invites, join requests, jobs and quests. _guildId and _listeners are
 * shared by the callbacks, which use them to tell whether a snapshot still matters and whether the
 * collections are already followed.
 */
using static Hollowmere.Backend.FirestoreConstants;

namespace Hollowmere.Models.Guilds;

/// <summary>Keeps the models in step with the documents of the player's guild.</summary>
[Command]
public sealed class SubscribeToGuild : CloudCommand<SubscribeToGuildInput>
{
    readonly List<int> _listeners = [];
    string? _guildId;

    /// <summary>Whether each change of a guild's job is written to the log.</summary>
    public static bool LogJobChanges { get; set; }

    GuildModel Guild => Context.Get<GuildModel>();

    /// <summary>
    /// The new id is stored before the old listeners go, so a late snapshot of the previous guild
    /// fails the id checks below. A null or empty id only ends the listening and clears the
    /// mirrored jobs.
    /// </summary>
    protected override Task Run(SubscribeToGuildInput input)
    {
        _guildId = input.GuildId;
        Cloud.Unsubscribe(_listeners);
        _listeners.Clear();
        if (string.IsNullOrEmpty(_guildId)) GuildJobMirror.Clear(Context);
        else _listeners.Add(Cloud.Subscribe(Cloud.GetGuild(_guildId), OnGuildChanged));
        return Task.CompletedTask;
    }

    /// <summary>
    /// Keeps the known members, which are not part of the document: otherwise an edit of the guild would empty every member list and hide a
    /// change of the player's role.
    /// </summary>
    void OnGuildChanged(DocumentSnapshot snapshot)
    {
        if (snapshot.ToGuildData() is not { } guild || guild.Id != _guildId) return;
        if (Guild.Current is { } known && known.Id == guild.Id) guild.Members = known.Members;
        // A count of 1 means that only the guild itself is followed. ListenBelow raises it to 6,
        // so later snapshots don't subscribe to the collections again.
        if (_listeners.Count == 1) ListenBelow(snapshot.Reference);
        Guild.Update(guild);
    }

    void ListenBelow(CloudDocument guild) => _listeners.AddRange(
        Cloud.Subscribe(guild.Collection(MembersCollection), OnMembersUpdated),
        Cloud.Subscribe(guild.Collection(InvitesCollection), OnInvitesUpdated),
        Cloud.Subscribe(guild.Collection(JoinRequestsCollection), OnJoinRequestsUpdated),
        Cloud.Subscribe(guild.Collection(JobsCollection), OnJobsUpdated),
        Cloud.Subscribe(guild.Collection(QuestsCollection), OnQuestsUpdated));

    void OnMembersUpdated(QuerySnapshot snapshot)
    {
        if (Guild.Current is not { } guild || guild.Id != _guildId) return;
        // The old role must be read first, since UpdateMembers changes this same guild.
        int before = OwnRole(guild);
        guild.UpdateMembers(snapshot);
        Tell(new GuildEvents.OnMembersUpdated(guild.Id));
        int now = OwnRole(guild);
        // Role 0 means that the player isn't in the list. A first load (0 to 2) or a removal (2 to
        // 0) is therefore no role change, while 2 to 3 is.
        if (before > 0 && now > 0 && now != before) Tell(new GuildEvents.OnPlayerRoleChanged(before, now));
    }

    int OwnRole(GuildData guild) => guild.GetMember(Context.Get<PlayerModel>().StorageId)?.Role ?? 0;

    void OnInvitesUpdated(QuerySnapshot snapshot)
    {
        // Nothing known and nothing received means no change, so no event. With 2 known invites
        // and 0 documents the list is still cleared and reported.
        if (Guild.Invites.Count + snapshot.Documents.Count == 0) return;
        Guild.ClearInvites();
        foreach (var document in snapshot.Documents) Guild.Add(document.ToGuildInvite()!);
        Tell(new GuildEvents.OnInvitesUpdated());
    }

    void OnJoinRequestsUpdated(QuerySnapshot snapshot)
    {
        if (Guild.JoinRequests.Count + snapshot.Documents.Count == 0) return;
        Guild.ClearJoinRequests();
        foreach (var document in snapshot.Documents) Guild.Add(document.ToGuildJoinRequest()!);
        Tell(new GuildEvents.OnJoinRequestsUpdated());
    }

    /// <summary>
    /// Passes on the jobs that aren't completed. The negated comparison also keeps a job without a
    /// completion date, whether that reads as null or as the minimum.
    /// </summary>
    void OnJobsUpdated(QuerySnapshot snapshot) => GuildJobMirror.Show(Context,
        [.. snapshot.Documents.Where(job => !(job.Date(CompletedAt) > DateTime.MinValue)).Select(job => job.ToJobSession())]);

    void OnQuestsUpdated(QuerySnapshot snapshot)
    {
        foreach (var document in snapshot.Documents)
            Inject(new RegionQuestChangedData
            {
                Quest = document.ToQuest(Context.Definitions.Get<RegionQuestMilestoneDefinition>() ?? []),
            });
    }
}
