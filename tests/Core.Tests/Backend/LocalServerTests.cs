/*
 * Runs the client's backend code against one server process that the class shares, mostly through
 * a local relay that can drop answers. Start points a client at the relay, logs in, starts the
 * game and loads the initial data, in that order, and reads the gold from what was loaded; Line
 * builds the relay. The tests without a relay close or move a port through HttpHandlers and check
 * whether a request is redirected, fails or waits. Since the player's state stays on the shared
 * server, compare with an amount read at the start of a test, not with a fixed one.
 */
using Hollowmere.ServerTests;

namespace Hollowmere.CoreTests.Backend;

/// <summary>Tests the connection to the real server that ships with the game, over a line that may lose answers.</summary>
public sealed class LocalServerTests(ServerProcess process) : IClassFixture<ServerProcess>
{
    [Fact]
    public void What_the_server_did_is_done_once_though_every_first_answer_is_lost()
    {
        HashSet<string> asked = [];
        // Add returns true only for an id not seen before, so the first answer to a command
        // request is lost and the repeat, which carries the same id, is answered.
        using var line = Line(request => request.Path.Contains("/commands/") && asked.Add(request.Headers["ZVRA-Request-Id"]));
        using var client = new TestClient();
        int gold = Start(client, line);

        client.Backend.InitSenders();
        foreach (int amount in (int[])[11, 12, 13])
        {
            client.Backend.SendCommand(
                new() { Command = "Warehouse:RemoveArticle", Parameters = new SellArticleInput(Articles.Gold, amount) }, sendAsap: true);
            // Two requests must hold this amount: the one whose answer was lost and its repeat.
            client.Until(() => line.Requests.Count(request => request.Text.Contains($"\"Amount\":{amount}")) == 2);
        }
        Assert.Empty(client.Popups.Codes);

        using var later = new TestClient();
        // 11 + 12 + 13 = 36, so each removal counted once; had the repeats been carried out too,
        // 72 would be gone. A second client reads the amount from the server, so the first
        // client's own bookkeeping cannot hide an error.
        Assert.Equal(gold - 36, Start(later, line));
    }

    [Fact]
    public void The_server_tells_what_became_of_a_session()
    {
        using var line = Line(_ => false);
        using var client = new TestClient();
        Start(client, line);
        string path = Path.Combine(client.Folder, "data.sqlite");
        var definitions = client.Await(client.Backend.LoadDefinitionsVersionAsync()).Data!;
        client.Await(client.Backend.UpdateDefinitionsAsync(definitions, path));
        Assert.Equal(definitions.Checksum, FileUtils.SHA1Checksum(path));

        // The unknown token is refused with code 2, and the client's own token still works
        // afterwards.
        Assert.Equal(2, client.Await(client.Backend.Login.LoginAsync(new(LoginType.RememberMeToken, "unknown"))).Error.Code);
        Assert.True(
            client.Await(client.Backend.Login.LoginAsync(new(LoginType.RememberMeToken, client.Backend.Login.RememberMeToken))).Success);
        var elsewhere = new LoginRequestData(LoginType.DeviceId, "another machine");
        // Sent through RequestSender and not through Login.LoginAsync, so this client keeps its
        // older tokens while the server sees a login from another device.
        client.Await(client.Backend.RequestSender.SendDataAsync<LoginResponse>(
            client.Backend.GetUrl(OrvelEndpoints.Login), elsewhere, maxRetryCount: 0));
        client.Backend.InitSenders();
        client.Until(() => !client.Backend.IsCommandSenderActive);
        Assert.Equal([3], client.Popups.Codes);
    }

    [Fact]
    public void A_server_whose_port_was_taken_is_found_at_its_old_address()
    {
        using var thief = new TestServer(_ => throw new InvalidOperationException("This is not the server."));
        int taken = new Uri(thief.Url).Port;
        // The thief already holds the port, so the server that is asked to use it has to listen on
        // another one.
        using var server = new ServerProcess(null, $"--port={taken}");
        HttpHandlers.Move(taken, new Uri(server.Address).Port);
        using var client = new TestClient();
        // The old address is used on purpose: without the move, the request would reach the thief,
        // whose handler throws.
        Assert.True(client.Await(client.Backend.GetEndpointsAsync(thief.Url + "v1/endpoints")).Success);
    }

    [Fact]
    public void Whoever_listens_in_the_place_of_a_dead_server_hears_nothing()
    {
        using var thief = new TestServer(_ => throw new InvalidOperationException("This is not the server."));
        HttpHandlers.SetLaunchKey(new(thief.Url), TestedServer.Key);
        HttpHandlers.Close(new Uri(thief.Url).Port, isRestarting: false);
        using var client = new TestClient();
        Assert.False(client.Await(client.Backend.GetEndpointsAsync(thief.Url + "v1/endpoints")).Success);
        // The failed call alone proves little, because a thief that throws would make it fail as
        // well; the empty list shows that nothing was sent.
        Assert.Empty(thief.Requests);
    }

    [Fact]
    public void A_request_waits_for_a_server_that_is_being_restarted()
    {
        using var thief = new TestServer(_ => throw new InvalidOperationException("This is not the server."));
        int taken = new Uri(thief.Url).Port;
        HttpHandlers.Close(taken, isRestarting: true);
        using var client = new TestClient();
        var answer = client.Backend.RequestSender.SendGetAsync<EndpointsResponseData>(thief.Url + "v1/endpoints", maxRetryCount: 0);
        // Gives a request that does not wait enough time to fail; with no retries allowed, it
        // would be completed by now.
        client.Await(Task.Delay(200, TestContext.Current.CancellationToken));
        Assert.False(answer.IsCompleted);
        // Naming the new port releases the waiting request, which then goes to the real server.
        HttpHandlers.Move(taken, new Uri(process.Address).Port);
        Assert.True(client.Await(answer).Success);
        Assert.Empty(thief.Requests);
    }

    /// <summary>Logs in, loads the player's state and returns their gold.</summary>
    static int Start(TestClient client, TestServer line)
    {
        HttpHandlers.SetLaunchKey(new(line.Url), TestedServer.Key);
        Assert.True(client.Await(client.Backend.GetEndpointsAsync(line.Url + "v1/endpoints")).Success);
        Assert.True(client.Await(client.Backend.Login.LoginAsync(new(LoginType.DeviceId, DeviceIdentity.Get()))).Success);
        Assert.True(client.Await(client.Backend.StartGameAsync()).Success);
        var data = new InitialData(typeof(GameModelContext).Assembly);
        Assert.True(client.Await(client.Backend.LoadInitialData(data)));
        return ((WarehouseSessionData)data["warehouse"]!).Articles.Single(article => article.Id == Articles.Gold).Amount;
    }

    TestServer Line(Func<TestRequest, bool> loses) => new(async request =>
    {
        // The server is asked before the answer is dropped, so its work is done even when the
        // client hears nothing. Dropping the request earlier would leave nothing to be done twice.
        byte[] answer = await request.Ask(new(process.Address));
        if (!loses(request)) await request.Connection.WriteAsync(answer);
    });
}
