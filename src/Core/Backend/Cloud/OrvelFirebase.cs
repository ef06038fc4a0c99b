namespace Hollowmere.Backend;

/// <summary>Signs the player in to the cloud database and runs the queue of commands that the server puts there.</summary>
public sealed class OrvelFirebase : IDisposable
{
    public const string PerformHeartbeatCommandName = "Game:PerformHeartbeat";

    internal const string LogTag = "Firebase";

    static readonly TimeSpan FirstPause = TimeSpan.FromSeconds(2), LongestPause = TimeSpan.FromMinutes(1);

    readonly BackendFacade _backend;
    readonly CancellationTokenSource _end = new();

    public OrvelFirebase(BackendFacade backend)
    {
        _backend = backend;
        Auth = new Auth(backend);
        Firestore = new(this, new(backend));
    }

    public IAuth Auth { get; }
    public Firestore Firestore { get; }

    /// <summary>Null until the player is signed in.</summary>
    public CommandsQueue? CommandsQueue { get; private set; }

    public string Environment { get; private set; } = "dev";
    public bool IsReady => Auth.IsSignedIn;

    /// <summary>Signs in, and retries until it succeeds: without the cloud there are no guilds.</summary>
    public async Task Init()
    {
        await SignIn();
        for (var pause = FirstPause; !IsReady && !_end.IsCancellationRequested; pause = pause * 2 < LongestPause ? pause * 2 : LongestPause)
        {
            await Task.Delay(pause, _backend.Configuration.Timers, _end.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing
                | ConfigureAwaitOptions.ContinueOnCapturedContext);
            if (!_end.IsCancellationRequested) await SignIn();
        }
        CommandsQueue = new(Firestore);
    }

    public async Task SignIn()
    {
        if (await _backend.GetFirebaseAuthTokenAsync() is not { Success: true, Data: { } answer }) return;
        if (!string.IsNullOrEmpty(answer.Env)) Environment = answer.Env;
        if (Auth.IsSignedIn)
        {
            if (Auth.UserId == answer.Uid) return;
            Auth.SignOut();
        }
        if (string.IsNullOrEmpty(answer.Token)) Log.Error("Empty firebase auth token received!", LogTag);
        else await Auth.SignIn(answer.Token);
    }

    public void StartCommandsQueue(DateTime startTime, CommandsExecutor commandsExecutor)
    {
        if (!IsReady) throw new InvalidOperationException("Nobody is signed in, so there is no queue.");
        CommandsQueue!.Init(startTime, commandsExecutor, HandleCommand);
    }

    public void Dispose()
    {
        _end.Cancel();
        Auth.Dispose();
        CommandsQueue?.Dispose();
        Firestore.Dispose();
    }

    bool HandleCommand(string name, object? data)
    {
        if (name != PerformHeartbeatCommandName) return false;
        _backend.ForceHeartbeat();
        return true;
    }
}
