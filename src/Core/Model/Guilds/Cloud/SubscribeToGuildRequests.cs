/*
 * Follows, for one player, the invites and join requests that lie in the collections of other
 * guilds. Run starts over with a listener on the player's document; each snapshot of it names the
 * guilds, and Follow adjusts one listener per guild to that list. What those listeners find goes
 * through SetInvite and SetRequest into the guild model, which raise an event only on a real
 * change.
 */
using static Hollowmere.Backend.FirestoreConstants;

namespace Hollowmere.Models.Guilds;

/// <summary>
/// Follows the invitations and join requests of a player without a guild. The player's document lists the guilds that have invited them,
/// and those that they have asked.
/// </summary>
[Command]
public sealed class SubscribeToGuildRequests : CloudCommand<SubscribeToGuildRequestsInput>
{
    /// <summary>The listeners' handles by guild id.</summary>
    readonly Dictionary<string, int> _inviteListeners = [], _joinRequestListeners = [];

    string _storageId = "";
    int _playerListener;

    GuildModel Guild => Context.Get<GuildModel>();

    protected override Task Run(SubscribeToGuildRequestsInput input)
    {
        // All three groups of handles are released before the dictionaries are cleared, because
        // the handles can't be found afterwards.
        Cloud.Unsubscribe([_playerListener, .. _inviteListeners.Values, .. _joinRequestListeners.Values]);
        _inviteListeners.Clear();
        _joinRequestListeners.Clear();
        _storageId = input.StorageId ?? "";
        if (_storageId != "") _playerListener = Cloud.Subscribe(Cloud.GetPlayer(_storageId), OnPlayerUpdated);
        return Task.CompletedTask;
    }

    void OnPlayerUpdated(DocumentSnapshot player)
    {
        // A null list leaves the listeners as they are, whereas an empty one ends them all.
        if (player.Texts(InvitesField) is { } inviting)
            Follow(_inviteListeners, inviting, InvitesCollection, (guild, document) => SetInvite(guild, document?.ToGuildInvite()));
        if (player.Texts(JoinRequestsField) is { } asked)
            Follow(_joinRequestListeners, asked, JoinRequestsCollection,
                (guild, document) => SetRequest(guild, document?.ToGuildJoinRequest()));
    }

    /// <summary>Listens to the player's document in a collection of each of these guilds, and of no other.</summary>
    void Follow(Dictionary<string, int> listeners, List<string> guilds, string collection, Action<string, DocumentSnapshot?> set)
    {
        // With listeners for A and B and a new list of B and C, A is dropped here, B stays
        // untouched and C is added by the second loop. ToList fixes the ids before the dictionary
        // changes.
        foreach (string gone in listeners.Keys.Except(guilds).ToList())
        {
            if (listeners.Remove(gone, out int handle)) Cloud.Unsubscribe(handle);
            set(gone, null);
        }
        foreach (string guild in guilds.Except(listeners.Keys).ToList())
            listeners[guild] =
                Cloud.Subscribe(Cloud.GetGuild(guild)?.Collection(collection).Document(_storageId), found => set(guild, found));
    }

    /// <summary>
    /// Invites are matched by guild, then compared as records, by value. An equal invite, or null
    /// when none is known, ends here without an event.
    /// </summary>
    void SetInvite(string guildId, GuildInvite? invite)
    {
        var known = Guild.Invites.FirstOrDefault(one => one.GuildId == guildId);
        if (known == invite) return;
        // The old invite has to go first: Guild.Add ignores an id that it already holds, so a
        // changed invite would be lost.
        if (known is not null) Guild.RemoveInvite(known.Id);
        if (invite is not null) Guild.Add(invite);
        Tell(new GuildEvents.OnInvitesUpdated());
    }

    /// <summary>
    /// Works like SetInvite. A request whose status turns from "created" to "accepted" keeps its id
    /// but is no longer equal, so it is replaced and reported.
    /// </summary>
    void SetRequest(string guildId, GuildJoinRequest? request)
    {
        var known = Guild.JoinRequests.FirstOrDefault(one => one.GuildId == guildId);
        if (known == request) return;
        if (known is not null) Guild.RemoveJoinRequest(known.Id);
        if (request is not null) Guild.Add(request);
        Tell(new GuildEvents.OnJoinRequestsUpdated());
    }
}
