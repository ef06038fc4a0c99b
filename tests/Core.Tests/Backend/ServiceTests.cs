/*
 * Runs the search, leaderboard and account services and the LogSender against test servers that
 * mostly answer by path. The services build their addresses from templates that the server hands
 * out as endpoints, which the test fills in before it connects. Searches made before the login are
 * held until InitSenders and then leave one after another. LogSender collects entries with Send,
 * posts them from Update once it has an address, and sends the remainder on Dispose.
 */
using System.IO.Compression;
using Hollowmere.Models.Guilds;
using Newtonsoft.Json.Linq;

namespace Hollowmere.CoreTests.Backend;

/// <summary>Tests the requests other than commands: searches, leaderboards and the account; and how the log is sent.</summary>
public sealed class ServiceTests : IDisposable
{
    readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Questions_wait_for_the_session_and_then_leave_in_order()
    {
        // A search is answered with its own path as the found id, so the list shows which address
        // was asked and in which order.
        using var server = new TestServer(request => request.Path switch
        {
            "/login" => request.Ok(new LoginResponse { Success = true, Data = new() { GameAccessToken = "access" } }),
            "/player/%3Ca%2Fb%3F%3E" => request.Send("", "403 Forbidden"),
            _ => request.Ok(new PlayerSearchResponseData { Success = true, Data = new() { Ids = [request.Path] } }),
        });
        // The value is escaped when it replaces the placeholder: "<a/b?>" becomes %3Ca%2Fb%3F%3E,
        // so its slash and question mark cannot change the path. In the guild template, the whole
        // question goes in as JSON.
        server.Endpoints["search_player"] = server.Url + "player/:value:";
        server.Endpoints["search_guild"] = server.Url + "guild?q=:json:";
        server.Endpoints["leaderboard"] = server.Url + "board/:id:/:category:/:bracket:";
        _client.Connect(server);
        var services = new ServiceProvider();
        services.CreateServices([typeof(ServiceBase).Assembly], _client.Backend);
        List<string> found = [];

        var players = services.Get<PlayerSearchService>()!;
        // These two are asked before there is a session and must wait, while "bob" comes after the
        // senders have started.
        players.Request("ann", answer => found.AddRange(answer.Data!.Ids!));
        players.Request("<a/b?>", answer => found.Add("never"), () => found.Add("refused"));
        _client.Await(_client.Backend.Login.LoginAsync(new(LoginType.DeviceId, "device")));
        _client.Backend.InitSenders();
        players.Request("bob", answer => found.AddRange(answer.Data!.Ids!));
        _client.Until(() => found.Count == 3);
        // The refused search calls its second callback in its turn and does not hold up the one
        // behind it.
        Assert.Equal(["/player/ann", "refused", "/player/bob"], found);

        services.Get<GuildSearchService>()!.Request(new QueryGuildsInput("abc"), answer => found.AddRange(answer.Data!.Ids!));
        _client.Until(() => found.Count == 4);
        Assert.Equal("""/guild?q={"Name":"abc","ShortId":"abc"}""", Uri.UnescapeDataString(found[3]));

        services.Get<LeaderboardService>()!.Request("a/b", "7", "1", null);
        // The first argument fills :category: and the second :id:, the reverse of their order in
        // the address.
        _client.Until(() => server.Requests.Any(request => request.Path == "/board/7/a%2Fb/1"));
    }

    [Fact]
    public void A_mailed_code_links_the_account()
    {
        // The server's handler reads this variable at each request, so assigning it changes later
        // answers. It serves as both result and token, which shows whose token was taken.
        string result = "ok";
        using var server = new TestServer(request => request.Path switch
        {
            "/login" =>
                request.Ok(
                    new LoginResponse { Success = true, Data = new() { RememberMeToken = "first", Profile = new() { PlayerId = "1" } } }),
            "/orvel_id_config" => request.Send("<html>"),
            "/orvel_hub_config" => request.Send("", "404 Not Found"),
            _ =>
                request.Ok(new RestoreResponse
                {
                    Success = true, Data = new() { Result = result, RememberMeToken = result, Profile = new() { Email = "a@b.example" } }
                }),
        });
        _client.Connect(server);
        var login = _client.Backend.Login;
        _client.Await(login.LoginAsync(new(LoginType.DeviceId, "device")));

        _client.Await(login.OrvelId.LoginAsync("a@b.example"));
        Assert.Equal("ok", login.RememberMeToken);
        result = "conflict";
        _client.Await(login.OrvelId.SendAuthCodeAsync<JObject>("1234", hasAllowedMarketing: false));
        // The answer counts as a success, yet its result is "conflict", so its token is not taken
        // over.
        Assert.Equal("ok", login.RememberMeToken);
        var sent = JObject.Parse(server.Requests.Last().Text)["RestoreWith"]!;
        // Only the code was passed to SendAuthCodeAsync; the mail address is remembered from the
        // step before.
        Assert.Equal(
            ("a@b.example", "1234", "orvel_id-registration"),
            ((string?)sent["Identity"], (string?)sent["Credentials"], (string?)sent["LoginType"]));

        // A page in place of JSON and a 404 both give null, without an exception for the caller.
        Assert.Null(_client.Await(login.OrvelId.LoadConfigAsync()));
        Assert.Null(_client.Await(login.OrvelId.LoadOrvelIdHubConfigAsync()));
    }

    [Fact]
    public void The_log_leaves_in_batches_and_the_end_sends_the_rest()
    {
        using var server = new TestServer(request => request.Send("", "204 No Content"));
        using var sender = new LogSender("");
        for (int i = 0; i < 250; i++) sender.Send(new { message = $"{i}" });
        sender.Update();                                                 // there is no address yet to which the log could be sent
        sender.SetUrl(server.Url);
        for (int post = 1; post <= 2; post++)
        {
            // Update does not wait for its post to arrive, so it is called again until the server
            // has counted it.
            _client.Until(() =>
            {
                sender.Update();
                return server.Requests.Count >= post;
            });
        }
        for (int i = 0; i < 300; i++) sender.Send(new { message = "late" });
        // Of the first 250 entries, two posts took 200, so 50 + 300 are left to send here. The
        // using declaration disposes a second time at the end, which must do no harm.
        sender.Dispose();
        sender.Send(new { message = "too late" });
        // 250 + 300 = 550: the entry sent after Dispose is not counted. Entries are summed because
        // the test leaves open how many posts the rest takes.
        _client.Until(() => server.Requests.Sum(CountOf) == 550);
        Assert.Equal([100, 100], server.Requests.Select(CountOf).Take(2));
        Assert.False(server.Requests.First().Headers.ContainsKey("ZVRA-Device-Token"));
    }

    /// <summary>
    /// The body is a gzipped JSON array with one element for each log entry.
    /// </summary>
    static int CountOf(TestRequest request)
    {
        using var text = new StreamReader(new GZipStream(new MemoryStream(request.Body), CompressionMode.Decompress));
        return JArray.Parse(text.ReadToEnd()).Count;
    }
}
