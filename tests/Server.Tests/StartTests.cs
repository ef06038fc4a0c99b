using System.Net;
using Hollowmere.Backend;
using Hollowmere.Models.Trains;

namespace Hollowmere.ServerTests;

public sealed class StartTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    const int Forest = 132;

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
    public void A_new_player_sends_a_train_and_finds_it_on_its_way_at_the_next_start()
    {
        using (var client = new TestClient())
        {
            client.Start(server);
            client.Do(new DispatchTrainToDestinationInput(TrainId: 1, Forest));
            client.Sync();
            Assert.Empty(client.Refusals);
        }

        using var later = new TestClient();
        later.Start(server);
        Assert.Equal(Forest, later.Model.Get<TrainModel>().GetById(1)!.Route.DefinitionId);
    }
}
