/*
 * Decides what one player may read and fetches it from the server's documents. Both Read methods
 * cut the path into steps below the root and match them against MayRead or MayList. Null means
 * refusal: CloudRequests answers it with Forbidden, and CloudLine drops the listener. The guild is
 * looked up whenever a rule needs it, so a player who leaves it loses access at the next read.
 */
using static Hollowmere.Backend.FirebaseManager;
using static Hollowmere.Backend.FirestoreConstants;

namespace Hollowmere.Server;

/// <summary>The cloud's documents as one player may see them. What no rule allows is refused.</summary>
sealed class CloudAccess(GameServer server, string storageId)
{
    public string StorageId => storageId;
    public string? GuildId => server.Profiles[storageId]?.GuildId;

    /// <summary>Returns null if the player may not read the document.</summary>
    public CloudDocumentData? Read(string? path)
    {
        if (path is null || !MayRead(Steps(path))) return null;
        var document = server.Documents.Read(path);
        // A missing document is still returned, with null Fields, so that it differs from a
        // refusal. The time is put into a freshly read copy and is not saved.
        if (Steps(path) is [PlayersCollection, var player] && server.Company.FindPlayer(player) is { } simulated)
            document.Fields?[LastActiveAtField] = server.Companions.LastSeen(simulated);
        return document;
    }

    /// <summary>Returns null if the player may not read the collection.</summary>
    public List<CloudDocumentData>? Read(CloudQueryData? query) =>
        query?.Path is { } path && MayList(Steps(path)) ? server.Documents.Read(query) : null;

    bool MayRead(string[] steps) => steps switch
    {
        [PlayersCollection or GuildsCollection, _] => true,
        [GuildsCollection, _, InvitesCollection or JoinRequestsCollection, var player] when player == storageId => true,
        [.. var collection, _] => MayList(collection),
        [] => false,
    };

    /// <summary>
    /// GuildId is null for a player without a guild and then equals no step, so the guild rules
    /// fail.
    /// </summary>
    bool MayList(string[] steps) => steps switch
    {
        [PlayersCollection, var player, CommandsQueue.QueueCollectionName] => player == storageId,
        [GuildsCollection, _, MembersCollection] or [QuestionsCollection, _, OptionsCollection] => true,
        [GuildsCollection, var guild, InvitesCollection or JoinRequestsCollection or JobsCollection or QuestsCollection] =>
            guild == GuildId,
        [ChatroomCollection, var guild, MessageCollection] => guild == GuildId,
        _ => false,
    };

    /// <summary>
    /// A path outside the root gives no steps, which both rule sets refuse.
    /// </summary>
    static string[] Steps(string path) =>
        path.StartsWith(Paths.Root + '/', StringComparison.Ordinal) ? path[(Paths.Root.Length + 1)..].Split('/') : [];
}
