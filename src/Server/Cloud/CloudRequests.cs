using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>
/// Handles the game's requests for cloud documents. The server sets the author and the time of a document itself, whatever the game has
/// sent.
/// </summary>
static class CloudRequests
{
    const int LongestMessage = 500;

    public static Answer Token(Request request, Session session) => Answer.Ok(new FirebaseAuthTokenData
    {
        Uid = request.Server.Players.StorageIdOf(session.Player),
        Token = request.Server.Accounts.NewCloudToken(session),
        Env = Paths.Environment,
    });

    public static Answer SignIn(Request request, Session session) =>
        request.Server.Accounts.UseCloudToken(session, request.Data<CloudSignInRequest>()?.Token)
            ? Answer.Ok(new CloudUserData { Uid = request.Server.Players.StorageIdOf(session.Player) })
            : Answer.Refuse(Refusal.Forbidden);

    public static Answer Get(Request request, Session session) =>
        Access(request.Server, session).Read(request.Data<CloudDocumentRequest>()?.Path) is { } document
            ? Answer.Ok(document)
            : Answer.Refuse(Refusal.Forbidden);

    public static Answer Query(Request request, Session session) =>
        Access(request.Server, session).Read(request.Data<CloudQueryData>()) is { } documents
            ? Answer.Ok(new CloudQueryResult { Documents = documents })
            : Answer.Refuse(Refusal.Forbidden);

    /// <summary>The only field that the game may set is when its player was last active.</summary>
    public static Answer Set(Request request, Session session) => request.Server.Save.InTransaction(() =>
    {
        string player = request.Server.Players.StorageIdOf(session.Player);
        if (request.Data<CloudDocumentRequest>() is not { Fields.Count: 1 } change || change.Path != Paths.Player(player)
            || !change.Fields.ContainsKey(FirestoreConstants.LastActiveAtField)) return Answer.Refuse(Refusal.Forbidden);
        request.Server.Profiles.Change(player, profile => profile.LastActiveAt = request.Server.Clock.Now);
        return Answer.Ok();
    });

    /// <summary>The only document that the game may add is a text or a sticker in the chat of its player's guild.</summary>
    public static Answer Add(Request request, Session session) => CommandRequests.Once(request, session, $"cloud {request.Id}", () =>
    {
        var server = request.Server;
        string player = server.Players.StorageIdOf(session.Player);
        if (server.Guilds.Of(player) is not { } guild
            || request.Data<CloudDocumentRequest>() is not { Fields: { } fields } post || post.Path != Paths.Messages(guild.Id)
            || fields.GetValueOrDefault(nameof(ChatMessageData.Content)) is not string { Length: <= LongestMessage } content
            || fields.GetValueOrDefault(nameof(ChatMessageData.Category)) is not string category
            || category is not (ChatMessageCategory.Text or ChatMessageCategory.Sticker)) return Answer.Refuse(Refusal.Forbidden);
        server.Companions.Live(player);                                  // adds what the simulated players have said before this message
        string path = guild.Chat.Post(player, category, content);
        server.Companions.PlanReply(guild, player, category == ChatMessageCategory.Text ? content : null);
        return Answer.Ok(new JRaw(WireJson.Write(new CloudDocumentData { Path = path })));
    });

    public static CloudAccess Access(GameServer server, Session session) => new(server, server.Players.StorageIdOf(session.Player));
}
