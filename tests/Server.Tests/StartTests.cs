using System.Net;
using Hollowmere.Backend;
using Hollowmere.Models;
using Hollowmere.Models.Warehouse;

namespace Hollowmere.ServerTests;

public sealed class StartTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    [Theory]
    [InlineData(ServerProcess.Key, HttpStatusCode.OK)]
    [InlineData("another", HttpStatusCode.Unauthorized)]
    [InlineData("", HttpStatusCode.Unauthorized)]
    public async Task Only_the_game_that_started_the_server_is_answered(string key, HttpStatusCode answer)
    {
        using var client = new HttpClient { DefaultRequestHeaders = { { HttpHandlers.LaunchKeyHeader, key } } };
        using var response = await client.GetAsync(server.Address, TestContext.Current.CancellationToken);
        Assert.Equal(answer, response.StatusCode);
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
