/*
 * Measures how long a player's saved data takes to become models and to be written back. The
 * constructor turns the records of a rich player into one JSON text, which Load then parses into a
 * fresh set of models and Read only walks through. One loaded player is kept for measuring the
 * export.
 */
using System.Reflection;
using System.Text;
using Definitions;
using Hollowmere.Models;
using Newtonsoft.Json;

namespace Hollowmere.Benchmarks;

/// <summary>Compares how long the models of a rich player take to load with merely reading the same text.</summary>
public sealed class Models : Topic
{
    const int Rounds = 500;                                              // the JIT compiler needs long to optimize so much code

    static readonly Assembly Core = typeof(GameModelContext).Assembly;

    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly GameDefinitions _store = new("benchmark", Path.Combine(AppContext.BaseDirectory, "content/built/data.sqlite"));
    readonly Player _player;
    readonly string _json;

    /// <summary>
    /// Load comes last, because it needs the registered contents and the finished JSON text.
    /// </summary>
    public Models()
    {
        WireContents.Register(Core);
        Logger.Default.Filter = LogType.Error;
        var records = new RichPlayer(_store, Surroundings.Now).Records();
        // The text has the shape that Load reads back as an InitialDataResponse: a list of entries
        // with a type and its data.
        _json = JsonConvert.SerializeObject(
            new { Data = records.Select(record => new { Type = record.Key, Data = record.Value }) }, BackendFacade.JsonSerializerSettings);
        _player = Load();
    }

    public override void Measure()
    {
        Console.WriteLine($"           {Encoding.UTF8.GetByteCount(_json) / 1024} KB of initial data");
        // Each loaded player is disposed at once, so its disposal is part of the measured time.
        Ratio("initial data into all models / the reader alone", 10, () => Load().Dispose(), Read, Rounds);
        Print("all models exported and written", Best(() => Write(_player), Rounds).TotalMilliseconds, 5, "ms");
    }

    public override void Dispose()
    {
        _player.Dispose();
        _store.Dispose();
        _game.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The environment and the definitions are set before LoadData, so they are in place when the
    /// models are filled.
    /// </summary>
    Player Load()
    {
        var player = new Player();
        var model = player.AddContext<GameModelContext>();
        model.Environment = new Surroundings();
        model.ShareDefinitions(_store);
        var data = new InitialData(Core);
        data.ParseData(JsonConvert.DeserializeObject<InitialDataResponse>(_json, BackendFacade.JsonSerializerSettings)!);
        model.LoadData(data, [Core]);
        return player;
    }

    /// <summary>
    /// The reader visits every token but builds no objects, which makes it the lower bound for
    /// loading.
    /// </summary>
    void Read()
    {
        using var reader = new JsonTextReader(new StringReader(_json));
        while (reader.Read()) { }
    }

    /// <summary>
    /// The written text is dropped, as only the time counts.
    /// </summary>
    static void Write(Player player)
    {
        foreach (var model in player.GetContext<GameModelContext>().Models)
            JsonConvert.SerializeObject(model.Export(), BackendFacade.JsonSerializerSettings);
    }

    sealed class Player : CommonApplication;

    sealed class Surroundings : IModelEnvironment
    {
        /// <summary>
        /// The fixed time keeps the player's data independent of the day on which the benchmark
        /// runs.
        /// </summary>
        public static readonly DateTime Now = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

        public DateTime ServerTime => Now;
        public Random Random => throw new InvalidOperationException("No model draws while it is built.");
        public bool IsDevelopment => false;
        public string ClientStore => "google_play";
        public IModelClient? Client => null;

        /// <summary>
        /// Commands and rewards are ignored, so loading has no effect outside the models.
        /// </summary>
        public void IssueCommand(ICommandInputData input) { }
        public void RewardSink(Reward reward, RewardOptions options) { }
    }
}
