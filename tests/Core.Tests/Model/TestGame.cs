using SQLite;

namespace Hollowmere.CoreTests.Model;

/// <summary>The models of one player, as client and server run them, over the shipped definitions and a few rows more.</summary>
sealed class TestGame : CommonApplication
{
    public static readonly Assembly Core = typeof(GameModelContext).Assembly;
    public static readonly DateTime Start = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    static readonly Lazy<GameDefinitions> Store = new(OpenDefinitions);

    /// <summary>One store for all tests: rows find each other through the store of the process that was created last.</summary>
    public static GameDefinitions Definitions => Store.Value;

    readonly List<IEvent> _events = [];

    static TestGame() => WireContents.Register(Core);

    /// <param name="records">The initial data; models without a record start empty.</param>
    public TestGame(params (string DataName, object Record)[] records)
    {
        Model = AddContext<GameModelContext>();
        Model.Environment = Environment;
        Model.ShareDefinitions(Store.Value);

        var data = new InitialData(Core);
        foreach (var (dataName, record) in records) data[dataName] = record;
        Assert.True(Model.LoadData(data, [Core]));
        Model.CommandProcessor.InitializeCommands();
        Dispatch();
        EventAggregator.Register<IEvent>(_events.Add);
    }

    /// <summary>Returns the models of a new player, as the server creates them.</summary>
    /// <param name="changed">Records that replace the server's.</param>
    public static TestGame NewPlayer(params (string DataName, object Record)[] changed)
    {
        using var server = new SQLiteConnection(BuiltContent.Server, SQLiteOpenFlags.ReadOnly);
        var records = server.Query<StartRecord>("SELECT * FROM server_start")
            .Select(start => (start.DataName, Record: ReadRecord(start.DataName, start.Json)!))
            .Where(start => start.Record is not null);
        return new TestGame([.. records, .. changed]);
    }

    /// <summary>Returns null if no model has that name.</summary>
    public static object? ReadRecord(string dataName, string json)
    {
        _ = new InitialData(Core);
        var envelope = $$"""{"Type":"{{dataName}}","Data":{{json}}}""";
        return JsonConvert.DeserializeObject<InitialDataEnvelope>(envelope, BackendFacade.JsonSerializerSettings)!.InitialData;
    }

    public GameModelContext Model { get; }
    public TestEnvironment Environment { get; } = new() { ServerTime = Start };

    public void Pass(TimeSpan time) => Environment.ServerTime += time;

    /// <summary>Runs a command that the rules allow. If they refuse it, the test fails with the reason.</summary>
    public void Do(ICommandInputData input)
    {
        int code = Model.CommandProcessor.Validate(input).Code;
        Assert.True(Run(input), $"{input} was refused: {(code == 0 ? "its execution failed" : NameOf(code))}");
    }

    /// <summary>Runs a command. Returns whether it was executed.</summary>
    public bool Run(ICommandInputData input)
    {
        var network = new SentCommands();
        Model.CommandProcessor.InjectNetworkProcessor(network);
        Model.CommandProcessor.Process(input);
        return network.Count == 1;
    }

    /// <summary>Checks that the command is refused and changes nothing.</summary>
    /// <param name="code">The error code of the validation; 0 if only the execution refuses the command.</param>
    public void Refuse(ICommandInputData input, int code = 0)
    {
        Dispatch();
        string before = Export();
        int refusal = Model.CommandProcessor.Validate(input).Code;
        if (refusal != code) Assert.Fail($"{input} was to be refused with {NameOf(code)}, but the rules say {NameOf(refusal)}.");
        Assert.False(Run(input), $"{input} was not refused.");
        Assert.Equal(before, Export());
        Assert.Empty(Dispatch());
    }

    /// <summary>Applies a server command as it arrives on the wire.</summary>
    public void Receive(string command, object data)
    {
        var json = JsonConvert.SerializeObject(
            new { Commands = new[] { new { Command = command, Data = data } } }, BackendFacade.JsonSerializerSettings);
        var commands = JsonConvert.DeserializeObject<CommandsCollectionData>(json, BackendFacade.JsonSerializerSettings);
        Model.CommandsExecutor.Process(new CommandResponseData { Success = true, Data = commands });
    }

    /// <summary>Delivers the queued events, and returns all events since the last call.</summary>
    public List<IEvent> Dispatch()
    {
        EventAggregator.DispatchAsyncEvents();
        List<IEvent> events = [.. _events];
        _events.Clear();
        return events;
    }

    /// <summary>Returns the constant that holds an error code, such as "NotEnoughMaterials (3010)".</summary>
    static string NameOf(int code)
    {
        var names = Core.GetTypes().Where(static type => type.Name.EndsWith("Errors", StringComparison.Ordinal))
            .SelectMany(static type => type.GetFields()).Where(field => field.IsLiteral && code.Equals(field.GetRawConstantValue()));
        return $"{string.Join(" or ", names.Select(static field => field.Name))} ({code})";
    }

    string Export() =>
        JsonConvert.SerializeObject(
            Model.Models.Select(model => model.Export()), Formatting.Indented, BackendFacade.JsonSerializerSettings);

    static GameDefinitions OpenDefinitions()
    {
        var path = Path.Combine(AppContext.BaseDirectory, "content/built/tests.sqlite");
        File.Copy(BuiltContent.Definitions, path, overwrite: true);
        using (var connection = new SQLiteConnection(path))
            foreach (var statement in File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Model/Definitions.sql")).Split(";\n"))
                if (!string.IsNullOrWhiteSpace(statement)) connection.Execute(statement);
        return new GameDefinitions("tests", path);
    }

    sealed class SentCommands : INetworkCommandProcessor
    {
        public int Count { get; private set; }
        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute) => Count++;
    }

    sealed class StartRecord
    {
        [Column("data_name")] public string DataName { get; set; } = "";
        [Column("json")] public string Json { get; set; } = "";
    }
}
