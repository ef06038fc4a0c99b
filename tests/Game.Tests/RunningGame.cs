using System.Diagnostics;
using System.Reflection;
using System.Text.Json.Nodes;
using Hollowmere.CoreTests.Backend;
using Hollowmere.ServerTests;
using SQLite;

namespace Hollowmere.GameTests;

/// <summary>The whole game but for its window, on a data folder of its own, with the real server.</summary>
sealed class RunningGame : IDisposable
{
    const float Frame = 1 / 60f;

    static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game = Headless.Start(Content);
    readonly LocalServer? _process;
    readonly string[] _options;
    InnerServer? _server;

    /// <param name="development">Whether it is the build of those who make the game.</param>
    /// <param name="tutorial">Whether the lessons come.</param>
    /// <param name="player">One of those with whom play scripts begin; without one somebody new.</param>
    /// <param name="serverProcess">Whether the server is a program of its own, as players have it: that starts much later.</param>
    public RunningGame(bool development = false, bool tutorial = false, string? player = null, bool serverProcess = false)
    {
        _options = [.. Options(tutorial, player)];
        if (serverProcess) _process = new(Setting("Server"), _folder, _options); else StartServer();
        Host.Current.DataFolder = _folder;
        Host.Current.Get<ServerLink>().Find = FindServer;
        RuntimeData.CachedData(fail: true)!.IsDevelopment = development;
        OfferPopupsPresenter.OpensJourneys = false;
        CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;     // English on every machine
        Scenes.Load("AppScene");
    }

    public static string Content => Setting("Content");

    /// <summary>Where a test has asked for one.</summary>
    public LocalServer ServerProcess => _process!;

    public HeadlessDevice Device => _game.Device;
    public HollowmereApplication Application => Find<ApplicationContextComponent>()!.Application!;
    public PresentationContext Context => Application.GetContext<PresentationContext>();

    /// <summary>The first component of a type in any scene.</summary>
    public static T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    public static List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        Scenes.GetAll(found);
        return found;
    }

    /// <summary>Until the player could play.</summary>
    public void Start() => Until(static () => Scenes.All.Any(scene => scene.Name == "WorldScene") && Find<Preloader>() == null);

    /// <summary>From now on the game reaches its server over a line that answers as badly as a test wants. Gives the server's own address.</summary>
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
        before.Backend.Configuration.LastPatience = Patience;            // what was done last arrives however busy the machine is
        before.Restart();
        Until(() => Find<ApplicationContextComponent>() is { Application: { } now } && now != before);
        Start();
    }

    /// <summary>
    /// Changes a model in the server's save and starts again, so that game and server agree on a state that play would reach
    /// late.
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

    /// <summary>For <see cref="Prepare"/>: all that the player owns.</summary>
    public static (string, Action<JsonNode>) Owning(params Article[] articles) =>
        ("warehouse", json => json["Articles"] =
            new JsonArray([.. articles.Select(static one => new JsonObject { ["Id"] = one.Id, ["Amount"] = one.Amount })]));

    /// <summary>For <see cref="Prepare"/>: the quest of a place has come so far.</summary>
    public static (string, Action<JsonNode>) Finished(int place, int jobs = 1) =>
        ("regions",
            json => json["Quests"]!.AsArray().Add(new JsonObject { ["JobLocationId"] = place, ["Milestone"] = jobs, ["Progress"] = jobs }));

    /// <summary>At the address that the game knows already, if there is one.</summary>
    void StartServer(int port = 0)
    {
        _server = new(_folder, [.. _options, $"--port={port}"]);
        if (port != 0) HttpHandlers.Move(port, new Uri(_server.Address).Port);
    }

    static IEnumerable<string> Options(bool tutorial, string? player)
    {
        yield return "--test-clock";
        if (!tutorial) yield return "--skip-tutorial";
        if (player != null) yield return $"--player={Path.Combine(AppContext.BaseDirectory, "Players", $"{player}.json")}";
    }

    static void Change(SQLiteConnection save, string model, Action<JsonNode> change)
    {
        var json = JsonNode.Parse(save.ExecuteScalar<string>("SELECT json FROM model WHERE name = ?", model))!;
        change(json);
        save.Execute("UPDATE model SET json = ?, seal = NULL WHERE name = ?", json.ToJsonString(), model);
        save.Execute("DELETE FROM whole");                               // the seal over all seals
    }

    /// <summary>Moves the server's clock on, and with it the game's.</summary>
    public void Advance(TimeSpan time)
    {
        var (backend, goal) = (Application.Backend, Context.ServerTime + time);
        string address = backend.GetUrl(OrvelEndpoints.StartGame).Replace("start_game", "test/clock");
        var moved = backend.RequestSender.SendDataAsync<ResponseData>(address, new { Seconds = time.TotalSeconds }, maxRetryCount: 0);
        Until(() => moved.IsCompleted);
        backend.BackendTime.SyncTime(moved.Result.Time);
        Until(() => Context.ServerTime >= goal);
    }

    /// <summary>What waits for the next tick does so by the real clock: it comes with the second frame, however fast those follow.</summary>
    public void Run(float seconds)
    {
        _game.Run(Frame);
        if (seconds <= Frame) return;
        Thread.Sleep(20);
        _game.Run(seconds - Frame);
    }

    public void Until(Func<bool> ready)
    {
        long start = Stopwatch.GetTimestamp();
        while (!ready())
        {
            Assert.True(
                Stopwatch.GetElapsedTime(start) < Patience,
                $"In vain. Scenes: {string.Join(", ", Scenes.All.Select(scene => scene.Name))}");
            _game.Run(Frame);
            Thread.Sleep(1);                                             // the server needs its time
        }
    }

    /// <summary>Takes steps as play scripts have them.</summary>
    public void Play(params ReadOnlySpan<string> steps) => _game.Play(steps);

    public void Dispose()
    {
        _game.Dispose();
        _server?.Dispose();
        _process?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    public static string Setting(string key) =>
        typeof(RunningGame).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(attribute => attribute.Key == key).Value!;
}
