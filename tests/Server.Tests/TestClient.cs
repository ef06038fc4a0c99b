using Engine;
using Hollowmere.Backend;
using Hollowmere.Models;

namespace Hollowmere.ServerTests;

/// <summary>The game without its screens: the real way to the server and the real models.</summary>
sealed class TestClient : IModelEnvironment, IDisposable
{
    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly Answers _answers = new();
    readonly CommonApplication _application = new Application();

    public TestClient()
    {
        HttpHandlers.LaunchKey = ServerProcess.Key;
        Backend = new("", new("test", "1.0.0", null), _answers, null);
        Model = _application.AddContext<GameModelContext>();
        Model.Environment = this;
    }

    public BackendFacade Backend { get; }
    public GameModelContext Model { get; }
    public DateTime ServerTime => Backend.GetTime();
    public Random Random { get; } = new(1);
    public bool IsDevelopment => false;
    public string ClientStore => "google_play";
    public IModelClient? Client => null;

    /// <summary>Why the server refused something, in order.</summary>
    public List<ErrorData> Refusals => _answers.Refusals;

    /// <summary>The game's start, from the first question to the built models.</summary>
    public void Start(ServerProcess server, string device = "a device")
    {
        Ok(Backend.GetEndpointsAsync(server.Address));
        Ok(Backend.Login.LoginAsync(new(LoginType.DeviceId, device)));
        Ok(Backend.StartGameAsync());
        var definitions = Ok(Backend.LoadDefinitionsVersionAsync()).Data!;
        var file = Wait(Backend.DownloadDefinitionsAsync(definitions.Url!)).Bytes!;
        string path = Path.Combine(server.DataFolder, "data.sqlite");
        File.WriteAllBytes(path, file);
        Model.LoadDefinitions(definitions.Version!, path);

        var data = new InitialData(typeof(GameModelContext).Assembly);
        Assert.True(Wait(Backend.LoadInitialData(data)));
        Assert.True(Model.LoadData(data, [typeof(GameModelContext).Assembly]));
        _answers.SetSuccessor(Model.CommandsExecutor);
        Backend.InitSenders();
        Model.CommandProcessor.InitializeCommands();
        Model.CommandProcessor.InjectNetworkProcessor(new CommandsProcessor(Backend));
    }

    public void Do(ICommandInputData input)
    {
        Assert.Equal(0, Model.CommandProcessor.Validate(input).Code);
        Model.CommandProcessor.Process(input);
    }

    /// <summary>Runs frames until the server has answered everything.</summary>
    public void Sync()
    {
        for (int frame = 0; frame < 60; frame++) Frame();
    }

    public void IssueCommand(ICommandInputData input) => Model.CommandProcessor.Process(input);

    public void RewardSink(Reward reward, RewardOptions options) { }

    public void Dispose()
    {
        Backend.Dispose();
        _application.Dispose();
        _game.Dispose();
    }

    static T Ok<T>(T response) where T : ResponseData
    {
        Assert.True(response.Success, response.Error.ToString());
        return response;
    }

    T Ok<T>(Task<T> request) where T : ResponseData => Ok(Wait(request));

    /// <summary>What follows an await comes back with a frame.</summary>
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
        Backend.Update();
    }

    sealed class Application : CommonApplication;

    sealed class Answers : ResponseDataHandler
    {
        public List<ErrorData> Refusals { get; } = [];

        public override void HandleResponseData(ResponseData response)
        {
            if (response.Success) Successor?.HandleResponseData(response);
            else Refusals.Add(response.Error);
        }
    }
}
