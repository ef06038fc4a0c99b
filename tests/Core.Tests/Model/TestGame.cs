using System.Reflection;
using Definitions;
using Hollowmere.Backend;
using Hollowmere.Models;
using Newtonsoft.Json;
using SQLite;

namespace Hollowmere.CoreTests.Model;

/// <summary>The models of one player, as client and server run them, over the shipped definitions and a few rows more.</summary>
sealed class TestGame : CommonApplication
{
    public static readonly Assembly Core = typeof(GameModelContext).Assembly;
    public static readonly DateTime Start = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    static readonly Lazy<GameDefinitions> Store = new(OpenDefinitions);

    /// <summary>One for all tests: rows find each other through the newest store of the process.</summary>
    public static GameDefinitions Definitions => Store.Value;

    readonly List<IEvent> _events = [];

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

    public GameModelContext Model { get; }
    public TestEnvironment Environment { get; } = new() { ServerTime = Start };

    public void Pass(TimeSpan time) => Environment.ServerTime += time;

    /// <summary>Whether the command ran.</summary>
    public bool Run(ICommandInputData input)
    {
        var network = new SentCommands();
        Model.CommandProcessor.InjectNetworkProcessor(network);
        Model.CommandProcessor.Process(input);
        return network.Count == 1;
    }

    /// <summary>Applies a server command as it arrives on the wire.</summary>
    public void Receive(string command, object data)
    {
        var json = JsonConvert.SerializeObject(new { Commands = new[] { new { Command = command, Data = data } } }, BackendFacade.JsonSerializerSettings);
        var commands = JsonConvert.DeserializeObject<CommandsCollectionData>(json, BackendFacade.JsonSerializerSettings);
        Model.CommandsExecutor.Process(new CommandResponseData { Success = true, Data = commands });
    }

    /// <summary>Delivers the queued events and tells which events there were since the last time.</summary>
    public List<IEvent> Dispatch()
    {
        EventAggregator.DispatchAsyncEvents();
        List<IEvent> events = [.. _events];
        _events.Clear();
        return events;
    }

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
}
