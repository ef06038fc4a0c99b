using System.Reflection;
using Definitions;
using Engine;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.Events;
using Hollowmere.Models.Leaderboards;
using Hollowmere.Models.Seasons;
using Hollowmere.Models.Tickets;

// Each test has a server of its own. Tests that share one run one after another.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.All, MaxThreads = 4)]

namespace Hollowmere.ServerTests;

/// <summary>The game without its screens, with the real connection to the server and the real models.</summary>
sealed partial class TestClient : IModelEnvironment, IDisposable
{
    static readonly HttpClient Http = new(HttpHandlers.Create());

    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly Answers _answers = new();
    readonly HashSet<string> _cleared = [];
    TestedServer _server = null!;
    Network? _network;
    readonly CommonApplication _application = new Application();

    static TestClient() => WireContents.Register(typeof(GameModelContext).Assembly);

    public TestClient()
    {
        Logger.Default.Output = TextWriter.Null;                         // the tests try much that the rules refuse
        Host.Time = TimeProvider.System;                                 // the server's
        Backend = new("", new("test", "1.0.0", null), _answers, null, configuration: new() { ShutdownTimeout = TimeSpan.FromMinutes(3) });
        Model = _application.AddContext<GameModelContext>();
        Model.Environment = this;
    }

    public BackendFacade Backend { get; }
    public GameModelContext Model { get; }
    public DateTime ServerTime => Backend.GetTime();
    public Random Random { get; } = new(1);
    public bool IsDevelopment { get; init; }
    public string ClientStore => "google_play";
    public IModelClient? Client => _cloud;

    /// <summary>Why the server refused something, in order.</summary>
    public List<ErrorData> Refusals => _answers.Refusals;

    /// <summary>Starts the game, from the first request until the models are built.</summary>
    public void Start(TestedServer server, string? address = null)
    {
        _server = server;
        Backend.Configuration.CommandsAutoSendTime = TimeSpan.Zero;
        HttpHandlers.SetLaunchKey(new(address ?? server.Address), TestedServer.Key);
        Ok(Backend.GetEndpointsAsync(address ?? server.Address));
        Ok(Backend.Login.LoginAsync(new(LoginType.DeviceId, "a device")));
        Ok(Backend.StartGameAsync());
        var definitions = Ok(Backend.LoadDefinitionsVersionAsync()).Data!;
        var file = Wait(Backend.DownloadDefinitionsAsync(definitions.Url!)).Bytes!;
        string path = Path.Combine(server.DataFolder, "data.sqlite");
        File.WriteAllBytes(path, file);
        Model.LoadDefinitions(definitions.Version!, path);

        var data = new InitialData(typeof(GameModelContext).Assembly);
        Assert.True(Wait(Backend.LoadInitialData(data)), server.Complaints());
        Assert.True(Model.LoadData(data, [typeof(GameModelContext).Assembly]));
        _answers.SetSuccessor(Model.CommandsExecutor);
        Backend.InitSenders();
        Model.CommandProcessor.InitializeCommands();
        Model.CommandProcessor.InjectNetworkProcessor(_network = new(Backend));
    }

    public void Do(ICommandInputData input)
    {
        Assert.Equal(0, Model.CommandProcessor.Validate(input).Code);
        Model.CommandProcessor.Process(input);
    }

    /// <summary>Sends a command that only the server can decide on, and returns whether it agreed.</summary>
    public bool Ask(ICommandInputData question)
    {
        var answer = Wait(Backend.SendApiCommandAsync<CommandResponseData>(question));
        if (answer.Success) Backend.HandleResponseData(answer);
        return answer.Success;
    }

    /// <summary>Returns a leaderboard as the server has it now.</summary>
    public LeaderboardData Fetch(BoardId board) => new(Ok(Backend.RequestSender.SendGetAsync<LeaderboardResponseData>(
        _server.Url($"leaderboard?category={board.Category}&id={board.LeaderboardId}&bracket={board.Bracket}"), maxRetryCount: 1)).Data!);

    /// <summary>Gives a command if the game allows it, and returns whether it did.</summary>
    public bool Try(ICommandInputData input)
    {
        int sent = _network!.Sent;
        try
        {
            Model.CommandProcessor.Process(input);
        }
        catch (DefinitionNotFoundException)
        {
            // The command names something that does not exist, which no screen would offer.
        }
        return _network.Sent > sent;
    }

    /// <summary>Runs frames until the server has answered all commands, also those that its answers have set off.</summary>
    public void Sync()
    {
        int answered = _answers.Count;
        Backend.ForceHeartbeat();
        while (_answers.Count == answered || IsBusy())
        {
            Assert.True(Backend.IsCommandSenderActive, $"{Refusals.LastOrDefault()} {_server.Refused()} {_server.Complaints()}");
            Frame();
        }
    }

    /// <summary>Lets time pass for the server and the game.</summary>
    public void Wait(TimeSpan time)
    {
        MoveClock(_server, time);
        Sync();
    }

    public static void MoveClock(TestedServer server, TimeSpan time)
    {
        using var content = new StringContent($$"""{"Seconds":{{(long)time.TotalSeconds}}}""");
        Http.PostAsync(server.Url("test/clock"), content).GetAwaiter().GetResult().EnsureSuccessStatusCode();
    }

    /// <summary>Whether a batch is on its way. What is done now is done without knowing its answer.</summary>
    public bool AwaitsAnswer => ((Queue<CommandCollection>)Field(Sender, "_finished")).Count > 0;

    object Sender => Field(Backend, "_commandsSender");

    bool IsBusy() => AwaitsAnswer || ((CommandCollection)Field(Sender, "_open")).Commands.Count > 0;

    static object Field(object owner, string name) =>
        owner.GetType().GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner)!;

    public void IssueCommand(ICommandInputData input) => Model.CommandProcessor.Process(input);

    public void RewardSink(Reward reward, RewardOptions options) { }

    public void Dispose()
    {
        Backend.Dispose();
        _cloud?.Firebase.Dispose();
        _application.Dispose();
        _game.Dispose();
    }

    static T Ok<T>(T response) where T : ResponseData
    {
        Assert.True(response.Success, response.Error.ToString());
        return response;
    }

    T Ok<T>(Task<T> request) where T : ResponseData => Ok(Wait(request));

    /// <summary>Runs frames until a task has ended, since what follows an await only runs in a frame.</summary>
    T Wait<T>(Task<T> task)
    {
        while (!task.IsCompleted) Frame();
        return task.GetAwaiter().GetResult();
    }

    void Frame()
    {
        Thread.Sleep(1);
        _game.Run(1 / 60f);
        _application.TickUpdate();
        if (_network is null) return;
        Model.Get<TrainModel>().SendArrivedToDepot();                    // in the game, the world does that
        Model.CommandProcessor.Process(new RefreshBoostCategoryInput());
        List<EventData> expired = [];
        Model.Get<EventModel>().GetEvents(expired, timed => timed.Activity.HasExpired(ServerTime));
        foreach (var timed in expired) Model.CommandProcessor.Process(new DeactivateEventCommandInput(timed.Id));
        var seasons = Model.Get<SeasonModel>();
        foreach (var season in (SeasonData?[])[seasons.GetSeason(seasons.Current?.Definition.PreviousId ?? 0), seasons.Current])
            if (season?.ActivatedAt is not null && season.Activity.HasExpired(ServerTime) && _cleared.Add(season.UniqueId))
                Model.CommandProcessor.Process(new DeactivateSeasonInput(season.Id));
        seasons.CatchUp();
        Model.Get<TicketModel>().CatchUp();                              // as every screen does that shows tickets
        Backend.Update();
    }

    sealed class Application : CommonApplication;

    sealed class Network(BackendFacade backend) : INetworkCommandProcessor
    {
        readonly CommandsProcessor _inner = new(backend);
        public int Sent { get; private set; }

        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute)
        {
            Sent++;
            _inner.Process(input, output, attribute);
        }
    }

    sealed class Answers : ResponseDataHandler
    {
        public List<ErrorData> Refusals { get; } = [];
        public int Count { get; private set; }

        public override void HandleResponseData(ResponseData response)
        {
            Count++;
            if (response.Success) Successor?.HandleResponseData(response);
            else Refusals.Add(response.Error);
        }
    }
}
