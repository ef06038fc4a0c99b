/*
 * Builds the paths under which documents are stored and by which the game asks for them. The
 * public ones start with Root, which CloudAccess cuts off before it matches the remaining steps
 * against its rules. A change to the nesting here must therefore be made in those rules too, or
 * reads will be refused.
 */
namespace Hollowmere.Server;

/// <summary>The paths of the cloud's documents. Ids come from outside and are escaped, so none can lead to another collection.</summary>
static class Paths
{
    public const string Environment = "local";
    public const string Root = $"{Firestore.EnvCollection}/{Environment}";
    public const string Players = $"{Root}/{FirebaseManager.PlayersCollection}";
    public const string Guilds = $"{Root}/{FirebaseManager.GuildsCollection}";

    public static string Player(string? id) => In(Players, id);
    public static string Queue(string player) => $"{Player(player)}/{CommandsQueue.QueueCollectionName}";
    public static string Guild(string? id) => In(Guilds, id);
    public static string Members(string guild) => $"{Guild(guild)}/{FirestoreConstants.MembersCollection}";
    public static string Invites(string guild) => $"{Guild(guild)}/{FirestoreConstants.InvitesCollection}";
    public static string JoinRequests(string guild) => $"{Guild(guild)}/{FirestoreConstants.JoinRequestsCollection}";
    public static string Jobs(string guild) => $"{Guild(guild)}/{FirestoreConstants.JobsCollection}";
    public static string Quests(string guild) => $"{Guild(guild)}/{FirestoreConstants.QuestsCollection}";

    public static string Messages(string guild) =>
        $"{In($"{Root}/{FirebaseManager.ChatroomCollection}", guild)}/{FirebaseManager.MessageCollection}";

    /// <summary>
    /// The number needs no escaping, as it cannot contain a slash.
    /// </summary>
    public static string Votes(int question) =>
        $"{Root}/{FirebaseManager.QuestionsCollection}/{question}/{FirebaseManager.OptionsCollection}";

    /// <summary>A collection of the server's own, outside of what any player may read.</summary>
    public static string Private(string name) => $"server/{name}";

    /// <summary>
    /// Escaping turns a slash within an id into %2F, so "a/b" stays one step as "a%2Fb". Pass raw
    /// ids only: an id that is already escaped would be escaped again.
    /// </summary>
    public static string In(string collection, string? id) => $"{collection}/{Uri.EscapeDataString(id ?? "")}";
}
