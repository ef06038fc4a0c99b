namespace Hollowmere.Backend;

/// <summary>Signs the player in to the cloud database and runs the queue of commands that the server puts there.</summary>
public sealed class OrvelFirebase : IDisposable
{
    public const string PerformHeartbeatCommandName = "Game:PerformHeartbeat";

    internal const string LogTag = "Firebase";

    readonly BackendFacade _backend;

    public OrvelFirebase(BackendFacade backend)
    {
        _backend = backend;
        Auth = new Auth(backend);
        Firestore = new(this, new(backend));
    }

    public IAuth Auth { get; }
    public Firestore Firestore { get; }

    /// <summary>There once the player is signed in.</summary>
    public CommandsQueue? CommandsQueue { get; private set; }

    public string Environment { get; private set; } = "dev";
    public bool IsReady => Auth.IsSignedIn;

    public async Task Init()
    {
        await SignIn();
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
