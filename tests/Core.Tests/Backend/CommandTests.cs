namespace Hollowmere.CoreTests.Backend;

/// <summary>What the player did reaches the server in order and once, and so does what the server sends back.</summary>
public sealed class CommandTests : IDisposable
{
    const string Batches = "/command_processing_collection";

    readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    sealed record Build(int Id) : ICommandInputData;

    [Fact]
    public void Commands_leave_in_numbered_batches()
    {
        using var server = new TestServer(request => Answer(request));
        Begin(server);
        for (int i = 1; i <= 22; i++) Send(i);
        _client.Until(() => server.Requests.Count == 2);

        var batches = server.Requests.Select(request => request.Read<CommandCollection>()).ToList();
        Assert.Equal([1, 2], batches.Select(batch => batch.Id));
        Assert.Equal(["Game:Heartbeat", .. Enumerable.Repeat("Test:Build", 20)], batches[0].Commands.Select(command => command.Command));
        Assert.Equal([21, 22], batches[1].Commands.Select(IdOf));
        Assert.All(batches, batch => Assert.Equal(0, batch.Time.Ticks % TimeSpan.TicksPerSecond));
    }

    [Fact]
    public void An_answer_that_was_lost_is_asked_for_again_and_nothing_happens_twice()
    {
        int tries = 0;
        using var server = new TestServer(request => ++tries == 1 ? Task.CompletedTask : Answer(request, ("a", 1), ("b", 2), ("a", 1)));
        Begin(server);
        Send(7);
        _client.Until(() => _client.Depot.Arrived.Count > 0);
        Send(8);
        _client.Until(() => server.Requests.Count == 3);
        _client.Frames(10);

        Assert.Equal([1, 2], _client.Depot.Arrived);                    // the next answer repeats both commands
        var texts = server.Requests.Select(request => request.Text).ToList();
        Assert.Equal(texts[0], texts[1]);
        Assert.Equal([8], server.Requests.Last().Read<CommandCollection>().Commands.Select(IdOf));
        Assert.Empty(_client.Popups.Codes);
    }

    [Theory]
    [InlineData("""{"Success":false,"Error":{"Code":40001}}""", 40001)]
    [InlineData("<html>", 3002)]
    public void The_first_batch_that_fails_is_the_last(string answer, long code)
    {
        using var server = new TestServer(request => request.Send(answer));
        using var log = new LogRecorder();
        Begin(server);
        Send(7);
        _client.Until(() => !_client.Backend.IsCommandSenderActive);
        Send(8, asap: true);
        _client.Backend.ForceHeartbeat();
        _client.Frames(600);

        Assert.Equal([code], _client.Popups.Codes);
        Assert.Single(server.Requests);
        Assert.Contains("Command collection failed! Commands:Game:Heartbeat,Test:Build,", log.Text);
    }

    [Fact]
    public void A_late_answer_warns_the_player_once_and_is_applied_all_the_same()
    {
        var late = new TaskCompletionSource();
        using var server = new TestServer(async request =>
        {
            await late.Task;
            await Answer(request, ("a", 1));
        });
        Begin(server);
        _client.Until(() => !server.Requests.IsEmpty);
        _client.Backend.BackendTime.SyncTime(TestServer.Start.AddSeconds(20));
        _client.Frames(5);
        Assert.Equal(TestServer.Start.AddSeconds(20), Assert.Single(_client.Lost), TimeSpan.FromMinutes(1));
        Assert.True(_client.Backend.IsLostConnectionWarningSet);

        late.SetResult();
        _client.Until(() => _client.Depot.Arrived.Count == 1);
        Assert.False(_client.Backend.IsLostConnectionWarningSet);
        Assert.True(_client.Backend.GetTime() >= TestServer.Start.AddSeconds(20), "The server's clock is behind: ours may not run back.");
    }

    [Fact]
    public void A_batch_that_the_server_has_done_is_not_sent_again_when_its_answer_fails_here()
    {
        using var server = new TestServer(request => Answer(request, ("a", -1)));
        Begin(server);
        _client.Until(() => _client.Depot.Arrived.Count == 1);
        Send(7);
        _client.Until(() => server.Requests.Count == 2);
        Assert.Equal([1, 2], server.Requests.Select(request => request.Read<CommandCollection>().Id));
        Assert.Equal([-1], _client.Depot.Arrived);
    }

    [Fact]
    public void A_transaction_leaves_whole()
    {
        using var server = new TestServer(request => Answer(request));
        Begin(server);
        _client.Backend.BeginTransaction();
        Assert.Throws<InvalidOperationException>(_client.Backend.BeginTransaction);
        Assert.Throws<InvalidOperationException>(_client.Backend.EndTransaction);
        for (int i = 1; i <= 30; i++) Send(i, asap: true);
        _client.Until(() => server.Requests.Count == 1);
        _client.Frames(600);
        Assert.Single(server.Requests);                                  // only what was sent before the transaction

        _client.Backend.EndTransaction();
        _client.Until(() => server.Requests.Count == 2);
        var batch = server.Requests.Last().Read<CommandCollection>();
        Assert.Equal((30, true), (batch.Commands.Count, batch.Transactional));
    }

    [Fact]
    public void Commands_sent_alone_may_be_answered_in_any_order()
    {
        var second = new TaskCompletionSource();
        using var server = new TestServer(async request =>
        {
            if (request.Path == Batches)
            {
                await Answer(request);
                return;
            }
            int id = IdOf(request.Read<CommandData>());
            if (id == 1) await second.Task;
            if (id == 3) await request.Send("""{"Success":false,"Error":{"Code":20001}}""");
            else await Answer(request, ($"{id}", id));
        });
        Begin(server);
        foreach (int id in (int[])[1, 2, 3]) _client.Backend.SendAsyncCommand(Command(id));
        _client.Until(() => _client.Depot.Arrived.Count == 1 && _client.Popups.Codes.Count == 1);
        second.SetResult();
        _client.Until(() => _client.Depot.Arrived.Count == 2);

        Assert.Equal([2, 1], _client.Depot.Arrived);
        Assert.Equal([20001], _client.Popups.Codes);
        Assert.True(_client.Backend.IsCommandSenderActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_player_did_last_still_leaves_when_the_game_ends(bool whileSending)
    {
        using var server = new TestServer(async request =>
        {
            await Task.Delay(20);
            await Answer(request);
        });
        Begin(server);
        if (whileSending) _client.Until(() => !server.Requests.IsEmpty);
        Send(7);
        _client.Backend.Configuration.ShutdownTimeout = TimeSpan.FromMinutes(1);
        _client.Backend.Dispose();
        var ids = server.Requests.SelectMany(request => request.Read<CommandCollection>().Commands).Select(IdOf);
        Assert.Equal([0, 7], ids);                                       // 0 is the heartbeat
    }

    [Fact]
    public void The_end_of_the_game_does_not_wait_for_the_pause_after_a_failed_try()
    {
        int tries = 0;
        using var server = new TestServer(request => ++tries == 1 ? Task.CompletedTask : Answer(request));
        _client.Timers.Stand = true;
        Begin(server);
        _client.Until(() => _client.Timers.Pauses.Count == 1);
        _client.Backend.Configuration.ShutdownTimeout = TimeSpan.FromMinutes(1);
        _client.Backend.Dispose();
        Assert.Equal(2, server.Requests.Count);
    }

    [Fact]
    public void A_sign_of_life_leaves_every_minute()
    {
        using var server = new TestServer(request => Answer(request));
        Begin(server);
        _client.Until(() => server.Requests.Count == 1);
        _client.Frames(56 * 60);
        Assert.Single(server.Requests);
        _client.Frames(8 * 60);
        _client.Until(() => server.Requests.Count == 2);
        Assert.Equal(["Game:Heartbeat"], server.Requests.Last().Read<CommandCollection>().Commands.Select(command => command.Command));
    }

    void Begin(TestServer server)
    {
        _client.Connect(server);
        _client.Backend.InitSenders();
    }

    void Send(int id, bool asap = false) => _client.Backend.SendCommand(Command(id), asap);

    static CommandData Command(int id) => new() { Command = "Test:Build", Parameters = new Build(id) };

    static int IdOf(CommandData command) => ((Newtonsoft.Json.Linq.JObject)command.Parameters!).Value<int>("Id");

    static Task Answer(TestRequest request, params (string Id, int Train)[] arrivals) => request.Ok(new
    {
        Success = true,
        Time = TestServer.Start,
        Data = new { Commands = arrivals.Select(arrival =>
            new { Command = "Test:Arrive", arrival.Id, Data = new TrainArrived { Id = arrival.Train } }) },
    });
}
