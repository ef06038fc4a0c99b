namespace Hollowmere.ServerTests;

[TestClass(DisableParallelization = true)]
public sealed class StartTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    [Theory]
    [InlineData(HttpHandlers.LaunchKeyHeader, TestedServer.Key, 0)]
    [InlineData(HttpHandlers.LaunchKeyHeader, "another", 401)]
    [InlineData(HttpHandlers.LaunchKeyHeader, "", 401)]
    [InlineData("Host", "elsewhere.example", 401)]
    [InlineData("ZVRA-Game-Access-Token", "guessed", 3)]
    [InlineData("ZVRA-Player-Id", "2", 3)]
    public void Only_the_game_that_started_the_server_is_answered_and_only_of_its_player(string header, string value, int code)
    {
        var game = new WireClient(server);
        game.Headers[header] = value;
        Assert.Equal(code, WireClient.CodeOf(game.PostBatch(1)));
    }

    [Fact]
    public async Task A_web_page_gets_no_leave_to_ask()
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var request = new HttpRequestMessage(HttpMethod.Options, server.Url("login"))
        {
            Headers = { { "Origin", "https://elsewhere.example" }, { "Access-Control-Request-Method", "POST" } },
        };
        using var response = await client.SendAsync(request, TestContext.Current.CancellationToken);
        Assert.DoesNotContain(response.Headers, header => header.Key.StartsWith("Access-Control"));
    }

    [Fact]
    public void A_login_ends_the_one_before_and_leaves_no_secret_in_the_save()
    {
        var (earlier, later) = (new WireClient(server), new WireClient(server));
        Assert.Equal(3, WireClient.CodeOf(earlier.PostBatch(1)));
        Assert.Equal(
            2,
            WireClient.CodeOf(earlier.Post("login", $$"""{"LoginType":"remember_me_token","Identity":"{{earlier.RememberMeToken}}"}""")));
        Assert.Empty(server.Query("SELECT hash FROM credential UNION SELECT hash FROM session")
            .Intersect(["a device", later.RememberMeToken, later.Headers["ZVRA-Game-Access-Token"]]));
    }

    [Fact]
    public void An_older_game_is_turned_away()
    {
        var game = WireClient.Stranger(server);
        game.Headers["ZVRA-Client-Version"] = "0.9.0.1";
        Assert.Equal(4, WireClient.CodeOf(game.Login()));
    }

    [Fact]
    public void A_new_player_sells_gold_and_finds_the_rest_at_the_next_start()
    {
        int gold;
        using (var client = new TestClient())
        {
            client.Start(server);
            gold = client.Model.Get<WarehouseModel>().GetAmount(Articles.Gold);
            client.Do(new SellArticleInput { ArticleId = Articles.Gold, Amount = 10 });
            client.Sync();
            Assert.Empty(client.Refusals);
        }

        using var later = new TestClient();
        later.Start(server);
        Assert.Equal(gold - 10, later.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
    }
}
