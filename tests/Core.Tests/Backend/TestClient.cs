namespace Hollowmere.CoreTests.Backend;

/// <summary>The client's side of the connection to the server, in a game without a window. Its frames run while a test waits.</summary>
sealed class TestClient : IDisposable
{
    static readonly TimeSpan WaitTimeout = TimeSpan.FromMinutes(3);

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);

    public TestClient()
    {
        Host.Current.DataFolder = _folder;
        Popups = new(Depot);
        Backend = new("", new("google_play", "1.2.3", null), Popups, Lost.Add, configuration: new() { Timers = Timers });
    }

    public Depot Depot { get; } = new();
    public TestTimers Timers { get; } = new();

    /// <summary>The first handler of each answer. It opens a popup for each failure.</summary>
    public Popups Popups { get; }

    /// <summary>When the player was warned that the connection is lost.</summary>
    public List<DateTime> Lost { get; } = [];
    public BackendFacade Backend { get; }
    public string Folder => _folder;
    public string? OpenedUrl => _game.Device.OpenedUrl;

    /// <summary>Gets the server's addresses.</summary>
    public void Connect(TestServer server) => Assert.True(Await(Backend.GetEndpointsAsync(server.Url + "endpoints")).Success);

    public void Frames(int count)
    {
        for (; count > 0; count--)
        {
            _game.Run(1 / 60f);
            Backend.Update();
        }
    }

    /// <summary>Runs frames until the condition is true.</summary>
    public void Until(Func<bool> condition)
    {
        long start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < WaitTimeout, "It never happened.");
            Frames(1);
        }
    }

    public T Await<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Backend.Dispose();
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}

/// <summary>What the server's commands change in these tests.</summary>
sealed class Depot
{
    public List<int> Arrived { get; } = [];
}

[MappedData]
sealed class TrainArrived : ICommandData
{
    public int Id { get; set; }
}

[BackendCommand("Test:Arrive")]
sealed class ArriveCommand : BackendCommandBase<Depot, TrainArrived>
{
    protected override void Execute(TrainArrived data)
    {
        Context.Arrived.Add(data.Id);
        if (data.Id < 0) throw new InvalidOperationException("No such train.");
    }
}

sealed class Popups : ResponseDataHandler
{
    public Popups(Depot depot) => SetSuccessor(Executor = new CommandsExecutor<Depot>(depot, verboseLogging: false));

    public CommandsExecutor Executor { get; }

    /// <summary>The codes of the failures, in the order in which the player saw them.</summary>
    public List<long> Codes { get; } = [];

    public override void HandleResponseData(ResponseData response)
    {
        if (response.Success) Successor!.HandleResponseData(response);
        else Codes.Add(response.Error.Code);
    }
}
