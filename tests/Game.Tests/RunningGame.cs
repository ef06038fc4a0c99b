using System.Diagnostics;
using System.Reflection;
using System.Text.Json.Nodes;
using Hollowmere.CoreTests.Backend;
using Hollowmere.Models.Events;
using Hollowmere.ServerTests;
using SQLite;

namespace Hollowmere.GameTests;

/// <summary>Runs the whole game without its window, with a data folder of its own and the real server.</summary>
sealed class RunningGame : IDisposable
{
    const float Frame = 1 / 60f;

    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(3);

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game = Headless.Start(Content);
    readonly LocalServer? _process;
    readonly string[] _options;
    InnerServer? _server;

    /// <param name="development">Whether it is a development build.</param>
    /// <param name="tutorial">Whether the tutorial is played.</param>
    /// <param name="player">The name of a player file of the play scripts; null for a new player.</param>
    /// <param name="setting">A changed setting, such as "station/rework_enabled=0".</param>
    /// <param name="serverProcess">Whether the server runs as a process of its own, as for players, which takes much longer.</param>
    public RunningGame(
        bool development = false, bool tutorial = false, string? player = null, string? setting = null, bool serverProcess = false)
    {
        _options = [.. Options(tutorial, player, setting)];
        if (serverProcess)
        {
            _process = new(Setting("Server"), _folder, _options);
            Host.Time = TimeProvider.System;                             // the server's
        }
        else StartServer();
        Host.Current.DataFolder = _folder;
        Host.Current.Get<ServerLink>().Find = FindServer;
        RuntimeData.CachedData(fail: true)!.IsDevelopment = development;
        UiScreensBehaviour.OpensJourneys = false;
        CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;     // English on every machine
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("en");   // whatever language a game of another test has meanwhile
        Scenes.Load("AppScene");
    }

    public static string Content => Setting("Content");

    /// <summary>The server's process; only if the test has asked for one.</summary>
    public LocalServer ServerProcess => _process!;

    public HeadlessDevice Device => _game.Device;
    public HollowmereApplication Application => Find<ApplicationContextComponent>()!.Application!;
    public PresentationContext Context => Application.GetContext<PresentationContext>();

    /// <summary>The game's models, to change them without a command.</summary>
    public GameModelContext Models => Application.GetContext<GameModelContext>();

    /// <summary>The first component of a type in any scene.</summary>
    public static T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    public static List<T> FindAll<T>() where T : class => Scenes.FindAll<T>();

    /// <summary>
    /// Runs the game until the player can play and the running events have begun. Their commands would tell the server of whatever a test has changed
    /// in the game's models alone, and the server would restart the game.
    /// </summary>
    public void Start() => Until(() =>
        Scenes.All.Any(scene => scene.Name == "WorldScene") && Find<Preloader>() == null && !IsEventAboutToBegin());

    bool IsEventAboutToBegin()
    {
        var (events, now) = (new List<EventData>(), Context.ServerTime);
        Context.GetModel<IEventModel>().GetEvents(events);
        return events.Exists(one => one is { IsActivated: false, IsGlobal: false } && one.Activity.IsPlayable(now));
    }

    /// <summary>
    /// Connects the game to its server through another one, whose answers the test chooses. Returns the address of the real server.
    /// </summary>
    public Task<Uri> Through(TestServer line)
    {
        HttpHandlers.SetLaunchKey(new(line.Url), _process?.Key ?? TestedServer.Key);
        Host.Current.Get<ServerLink>().Find = () => Task.FromResult(new Uri(line.Url + "v1/endpoints"));
        return FindServer();
    }

    public Task<Uri> FindServer() => _process?.Find() ?? Task.FromResult(new Uri(_server!.Address));

    public void Restart()
    {
        var before = Application;
        before.Backend.Configuration.ShutdownTimeout = Timeout;          // so that the last commands arrive even on a busy machine
        before.Restart();
        Until(() => Find<ApplicationContextComponent>() is { Application: { } now } && now != before);
        Start();
    }

    /// <summary>
    /// Changes models in the server's save and restarts the game, so that both are in a state that would take long to reach by playing.
    /// </summary>
    public void Prepare(params ReadOnlySpan<(string Model, Action<JsonNode> Change)> changes)
    {
        int port = new Uri(_server!.Address).Port;
        _server.Dispose();
        using (var save = new SQLiteConnection(Path.Combine(_folder, "server", "save.sqlite")))
        {
            foreach (var (model, change) in changes) Change(save, model, change);
        }
        StartServer(port);
        Restart();
    }

    /// <summary>For <see cref="Prepare"/>: the player owns these articles and no others.</summary>
    public static (string, Action<JsonNode>) Owning(params Article[] articles) =>
        ("warehouse", json => json["Articles"] =
            new JsonArray([.. articles.Select(static one => new JsonObject { ["Id"] = one.Id, ["Amount"] = one.Amount })]));

    /// <summary>For <see cref="Prepare"/>: so many jobs of a place's quest are done.</summary>
    public static (string, Action<JsonNode>) Finished(int place, int jobs = 1) =>
        ("regions",
            json => json["Quests"]!.AsArray().Add(new JsonObject { ["JobLocationId"] = place, ["Milestone"] = jobs, ["Progress"] = jobs }));

    /// <summary>Starts the server. If the game already knows a port, its requests to that port are redirected to the server.</summary>
    void StartServer(int port = 0)
    {
        _server = new(_folder, Host.Time, [.. _options, $"--port={port}"]);
        if (port != 0) HttpHandlers.Move(port, new Uri(_server.Address).Port);
    }

    static IEnumerable<string> Options(bool tutorial, string? player, string? setting)
    {
        yield return "--test-clock";
        if (!tutorial) yield return "--skip-tutorial";
        if (player != null) yield return $"--player={Path.Combine(AppContext.BaseDirectory, "Players", $"{player}.json")}";
        if (setting != null) yield return $"--setting={setting}";
    }

    static void Change(SQLiteConnection save, string model, Action<JsonNode> change)
    {
        var json = JsonNode.Parse(save.ExecuteScalar<string>("SELECT json FROM model WHERE name = ?", model))!;
        change(json);
        save.Execute("UPDATE model SET json = ?, seal = NULL WHERE name = ?", json.ToJsonString(), model);
        save.Execute("DELETE FROM whole");                               // this row seals all models together, and would no longer fit
    }

    /// <summary>Moves the server's clock on, and with it the game's.</summary>
    public void Advance(TimeSpan time)
    {
        var (backend, goal) = (Application.Backend, Context.ServerTime + time);
        string address = backend.GetUrl(OrvelEndpoints.StartGame).Replace("start_game", "test/clock");
        var moved = backend.RequestSender.SendDataAsync<ResponseData>(address, new { Seconds = time.TotalSeconds }, maxRetryCount: 0);
        backend.BackendTime.SyncTime(moved.GetAwaiter().GetResult().Time);
        Until(() => Context.ServerTime >= goal);
    }

    /// <summary>Runs the game for some seconds of its own time.</summary>
    public void Run(float seconds) => _game.Run(seconds);

    public void Until(Func<bool> ready)
    {
        for (long start = Stopwatch.GetTimestamp(); !ready(); _game.Run(Frame))
            if (Stopwatch.GetElapsedTime(start) > Timeout)
                Assert.Fail($"In vain. Scenes: {string.Join(", ", Scenes.All.Select(static scene => scene.Name))}");
    }

    /// <summary>Expects that a popup doesn't open by itself, once all that were queued have had their turn.</summary>
    public void ExpectNoTurnOf<T>() where T : Popup
    {
        Run(1);                                                          // some popups are only queued after a few frames
        bool hadTurns = false;
        Context.EnqueueAction(() => hadTurns = true);
        Until(() => hadTurns || Context.Popups.IsVisible<T>());
        Assert.True(hadTurns, $"{typeof(T).Name} has opened.");
    }

    /// <summary>Runs steps of a play script.</summary>
    public void Play(params ReadOnlySpan<string> steps) => _game.Play(steps);

    public void Dispose()
    {
        _game.Dispose();
        _server?.Dispose();
        _process?.Dispose();
        Directory.Delete(_folder, recursive: true);
        PlainCulture.Use();                                              // the test may have chosen another language
    }

    public static string Setting(string key) =>
        typeof(RunningGame).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(attribute => attribute.Key == key).Value!;
}
