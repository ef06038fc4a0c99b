using static Hollowmere.ServerTests.WireClient;

namespace Hollowmere.ServerTests;

/// <summary>What becomes of batches that come twice, out of turn, or with a command that cannot run.</summary>
[TestClass(DisableParallelization = true)]
public sealed class BatchTests(ServerProcess server) : IClassFixture<ServerProcess>
{
    const int Parted = 40001, WrongBatch = 40002;

    static readonly string Spend = Command("Warehouse:RemoveArticle", """{"ArticleId":3,"Amount":1}""");
    static readonly string Impossible = Command("Train:Upgrade", """{"TrainId":77}""");

    readonly WireClient _game = new(server);

    [Fact]
    public void A_batch_acts_once_and_only_in_its_turn()
    {
        int gold = _game.Gold();
        string trip = Command("Train:DispatchToDestination", """{"TrainId":1,"DestinationId":132}""");
        var answer = _game.PostBatch(1, Spend, trip)["Data"]!;
        Assert.NotEmpty(answer["Commands"]!);
        Assert.True(JToken.DeepEquals(answer, _game.PostBatch(1, Spend, trip)["Data"]));
        Assert.Equal(WrongBatch, CodeOf(_game.PostBatch(1, Spend)));
        Assert.Equal(WrongBatch, CodeOf(_game.PostBatch(3, Spend)));
        Assert.Equal(gold - 1, _game.Gold());
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_refused_command_ends_its_batch_and_is_written_down(bool transactional, int spent)
    {
        int gold = _game.Gold();
        Assert.Equal(Parted, CodeOf(_game.Post("commands/batch", Body(1, [Spend, Impossible, Spend], transactional))));
        Assert.Equal(gold - spent, _game.Gold());

        string Last(string column) => server.Query($"SELECT {column} FROM refused ORDER BY id DESC")[0];
        Assert.Contains("Train:Upgrade", Last("command"));
        Assert.Equal(3, JObject.Parse(Last("batch"))["Commands"]!.Count());
        Assert.Contains($$"""{"Id":3,"Amount":{{gold}}}""", Last("models"));
    }

    [Theory]
    [InlineData("Warehouse:AddArticle", """{"ArticleId":2,"Amount":1000}""")]
    [InlineData("Tutorial:Train:SpeedUp", """{"TrainId":1,"Group":"a made-up lesson"}""")]
    public void A_player_cannot_give_himself_things(string command, string parameters) =>
        Assert.Equal(Parted, CodeOf(_game.PostBatch(1, Command(command, parameters))));

    [Fact]
    public void What_no_screen_would_send_runs_and_is_logged()
    {
        Assert.Equal(0, CodeOf(_game.PostBatch(1, Command("Region:Visit", """{"RegionId":3}"""))));
        Assert.Contains("the region is not open", server.Complaints());
    }
}
