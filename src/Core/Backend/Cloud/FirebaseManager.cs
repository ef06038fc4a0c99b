namespace Hollowmere.Backend;

/// <summary>
/// Gives access to the players, guilds, chat rooms and votes in the cloud. All references are null until the player is signed in.
/// </summary>
public sealed class FirebaseManager(OrvelFirebase firebase) : IDisposable
{
    public const string PlayersCollection = Firestore.PlayersCollection;
    public const string GuildsCollection = "guilds";
    public const string ChatroomCollection = "chatrooms";
    public const string MessageCollection = "messages";
    public const string QuestionsCollection = "questions";
    public const string OptionsCollection = "options";

    const string LogTag = nameof(FirebaseManager);

    public OrvelFirebase Firebase => firebase;
    public Firestore Firestore => firebase.Firestore;
    public bool IsReady => firebase.IsReady;

    public Task Init() => firebase.Init();
    public void Dispose() => firebase.Dispose();

    public void StartCommandsQueue(DateTime backendGameStarted, CommandsExecutor commandsExecutor) =>
        firebase.StartCommandsQueue(backendGameStarted, commandsExecutor);

    /// <summary>Returns the handle of the subscription, or 0 if there is no document.</summary>
    public int Subscribe(CloudDocument? document, Action<DocumentSnapshot> callback) =>
        document is null ? 0 : Firestore.Subscribe(document.Listen(callback));

    public int Subscribe(CloudCollection? collection, Action<QuerySnapshot> callback) =>
        collection is null ? 0 : Firestore.Subscribe(collection.Listen(callback));

    public void Unsubscribe(int handle) => Firestore.Unsubscribe(handle);

    public void Unsubscribe(IEnumerable<int> handles)
    {
        foreach (int handle in handles) Unsubscribe(handle);
    }

    public CloudCollection? GetPlayersCollection() => Collection(PlayersCollection);
    public CloudCollection? GetGuilds() => Collection(GuildsCollection);
    public CloudDocument? GetPlayer(string? storageId) => Document(PlayersCollection, storageId, "Firebase uid is null.");
    public CloudDocument? GetGuild(string? guildId) => Document(GuildsCollection, guildId, "Firebase uid is null.");

    public CloudCollection? GetMessageCollection(string? channelId) =>
        Document(ChatroomCollection, channelId, "Channel Id is null.")?.Collection(MessageCollection);

    public CloudCollection? GetVotes(int questionId) =>
        Collection(QuestionsCollection)?.Document(questionId.ToString(CultureInfo.InvariantCulture)).Collection(OptionsCollection);

    CloudCollection? Collection(string name)
    {
        if (IsReady) return Firestore.EnvironmentDocument.Collection(name);
        Log.Debug("Firebase is not ready yet.", LogTag);
        return null;
    }

    CloudDocument? Document(string collection, string? id, string withoutId)
    {
        if (Collection(collection) is not { } documents) return null;
        if (!string.IsNullOrEmpty(id)) return documents.Document(id);
        Log.Debug(withoutId, LogTag);
        return null;
    }
}
