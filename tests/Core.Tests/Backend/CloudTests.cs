using System.Net.WebSockets;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Hollowmere.CoreTests.Backend;

/// <summary>Tests the cloud's documents, and the queue for commands that the server sends by itself.</summary>
public sealed class CloudTests : IDisposable
{
    const string Queue = "env/local/players/ann/queue/";

    readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Queued_commands_are_applied_once_whatever_becomes_of_the_connection()
    {
        int connections = 0;
        using var server = new TestServer(request => request.Path == "/listen" ? Listen(request, ++connections) : Answer(request));
        using var cloud = SignIn(server);
        _client.Backend.InitSenders();
        cloud.StartCommandsQueue(TestServer.Start, _client.Popups.Executor);

        _client.Until(() => _client.Depot.Arrived.Contains(4));          // only the second connection brings command 4
        _client.Until(() => Heartbeats(server) >= 3);

        Assert.Equal([3, 4], _client.Depot.Arrived);
        Assert.Contains(
            """{"Path":"env/local/players/ann/queue","Field":"Time","Comparison":2,"Value":"2026-05-01T12:00:00Z","OrderBy":"Time",""",
            server.Requests.First(request => request.Path == "/listen").Heard);
    }

    [Fact]
    public void Documents_keep_moments_apart_from_texts()
    {
        using var server = new TestServer(Answer);
        using var cloud = SignIn(server);
        var document = cloud.Firestore.PlayerDocument;
        _client.Await(document.Set(
            new() { ["At"] = TestServer.Start, ["Text"] = "2026-05-01T12:00:00Z", ["List"] = new List<object?> { 1L, null } }));
        string sent = server.Requests.Last().Text;
        Assert.Equal("""{"Path":"env/local/players/ann","Fields":{"At":{"$t":"2026-05-01T12:00:00.0000000Z"},"Text":"2026-05-01T12:00:00Z","List":[1,null]}}""", sent);

        var read = _client.Await(document.Read());
        Assert.Equal((TestServer.Start, "2026-05-01T12:00:00Z"), (read.Fields["At"], read.Fields["Text"]));
        Assert.Throws<CloudException>(() => _client.Await(cloud.Firestore.EnvironmentDocument.Collection("secrets").Read()));
    }

    [Fact]
    public void A_sign_in_that_fails_leaves_the_game_without_a_cloud_until_the_next_try()
    {
        int tries = 0;
        using var server = new TestServer(request => request.Path == "/signin" && tries++ == 0
            ? request.Send("""{"Success":false,"Error":{"Code":3}}""")
            : Answer(request));
        using var cloud = new OrvelFirebase(_client.Backend);
        _client.Connect(server);
        var signIn = cloud.Init();
        _client.Until(() => tries == 1);
        Assert.False(cloud.IsReady);
        Assert.Throws<InvalidOperationException>(() => cloud.StartCommandsQueue(TestServer.Start, _client.Popups.Executor));

        _client.Await(signIn);
        Assert.True(cloud.IsReady);
    }

    OrvelFirebase SignIn(TestServer server)
    {
        var cloud = new OrvelFirebase(_client.Backend);
        _client.Connect(server);
        _client.Await(cloud.Init());
        Assert.True(cloud.IsReady);
        return cloud;
    }

    static int Heartbeats(TestServer server) => server.Requests.Where(request => request.Path == "/command_processing_collection")
        .Sum(request => request.Read<CommandCollection>().Commands.Count(command => command.Command == "Game:Heartbeat"));

    static Task Answer(TestRequest request) => request.Send(request.Path switch
    {
        "/firebase_auth_token" => """{"Success":true,"Data":{"Uid":"ann","Token":"once","Env":"local"}}""",
        "/signin" => """{"Success":true,"Data":{"Uid":"ann"}}""",
        "/get" =>
            """{"Success":true,"Data":{"Path":"env/local/players/ann","Fields":{"At":{"$t":"2026-05-01T12:00:00Z"},"Text":"2026-05-01T12:00:00Z"}}}""",
        "/query" => """{"Success":false,"Error":{"Code":3}}""",
        _ => """{"Success":true}""",
    });

    /// <summary>Sends the whole queue on each connection, and lets the first connection break.</summary>
    static async Task Listen(TestRequest request, int connection)
    {
        var socket = await request.Open();
        byte[] question = new byte[4096];
        var heard = await socket.ReceiveAsync(question, default);
        request.Heard = Encoding.UTF8.GetString(question, 0, heard.Count);
        List<string> documents =
        [
            Document("broken", """{"Time":"2026-05-01T12:00:01Z"}"""),
            Document("old", """{"Command":"Test:Arrive","Time":"2026-05-01T12:00:00Z","Data":{"Id":1}}"""),
            Document("unknown", """{"Command":"Test:Nothing","Time":"2026-05-01T12:00:01Z","Data":{"Id":2}}"""),
            Document("new", """{"Command":"Test:Arrive","Time":"2026-05-01T12:00:01Z","Data":{"Id":3}}"""),
            Document("wake", """{"Command":"Game:PerformHeartbeat","Time":"2026-05-01T12:00:01Z","Data":{}}"""),
        ];
        if (connection > 1) documents.Add(Document("newer", """{"Command":"Test:Arrive","Time":"2026-05-01T12:00:02Z","Data":{"Id":4}}"""));
        string answer = $$"""{"Id":{{JObject.Parse(request.Heard)["Id"]}},"Documents":[{{string.Join(',', documents)}}]}""";
        await socket.SendAsync(Encoding.UTF8.GetBytes(answer), WebSocketMessageType.Text, endOfMessage: true, default);
        if (connection > 1) await request.Hold();
    }

    static string Document(string id, string fields) => $$"""{"Path":"{{Queue}}{{id}}","Fields":{{fields}}}""";
}
