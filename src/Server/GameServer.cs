namespace Hollowmere.Server;

/// <summary>All that the running server owns. Whatever touches players or the save runs on its one thread.</summary>
public sealed class GameServer : IDisposable
{
    static readonly TimeSpan BetweenCopies = TimeSpan.FromMinutes(1);

    readonly ModelThread _thread = new();
    Copies? _copies;
    long _copied;

    /// <summary>
    /// Opens the save and creates the server. Returns null, with the reason in the log, if the save can't be opened or was written by a
    /// newer game.
    /// </summary>
    public static GameServer? Open(ServerOptions options, TimeProvider time)
    {
        try
        {
            var folder = new SaveFolder(FolderOf(options));
            var server = new GameServer(options, time, folder.Open()) { _copies = folder.Copies };
            server.Copy();
            _ = server.Run(server.Players.WarmUp);
            return server;
        }
        catch (Exception error) when (error is SQLiteException or IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Logger.Write(error, nameof(GameServer));
            return null;
        }
    }

    GameServer(ServerOptions options, TimeProvider time, Save save)
    {
        (Options, Save) = (options, save);
        WireContents.Register(typeof(GameModelContext).Assembly);
        string definitions = Path.Combine(options.Content, "data.sqlite");
        DefinitionsFile = options.Setting is { } setting ? DefinitionsFile.With(setting, definitions, FolderOf(options)) : new(definitions);
        Definitions = _thread.Run(() => new GameDefinitions(DefinitionsFile.Checksum, DefinitionsFile.Path)).GetAwaiter().GetResult();
        Content = new(Path.Combine(options.Content, "server.sqlite"));
        GameLog = new(Path.Combine(FolderOf(options), "game.log"), mostBytes: 25 << 20);
        Clock = new(time, Save, options.TestClock);
        Company = new(Content, Definitions);
        Documents = new(Save);
        Profiles = new(this);
        Guilds = new(this);
        Companions = new(this);
        Players = new(this);
        Accounts = new(this);
    }

    public ServerOptions Options { get; }
    public DefinitionsFile DefinitionsFile { get; }
    public GameDefinitions Definitions { get; }
    public ServerContent Content { get; }
    internal Save Save { get; }

    /// <summary>The log that the game writes about itself.</summary>
    internal RotatingLog GameLog { get; }
    public GameClock Clock { get; }
    internal Company Company { get; }
    internal Documents Documents { get; }
    internal Profiles Profiles { get; }
    internal GuildRegister Guilds { get; }
    internal Companions Companions { get; }

    /// <summary>The games that listen to documents.</summary>
    internal LinkedList<CloudLine> Lines { get; } = [];

    /// <summary>Created on the model thread when first needed: the game can ask for the server's addresses before that.</summary>
    internal Life[] Life => field ??= Server.Life.All(this);
    internal PlayerList Players { get; }
    internal Accounts Accounts { get; }

    /// <summary>
    /// Runs work on the model thread. Listeners are told about changed documents when the work is done, so never about changes that were
    /// rolled back.
    /// </summary>
    public Task<T> Run<T>(Func<T> work) => _thread.Run(() =>
    {
        var result = work();
        var touched = Documents.TakeChanged();
        foreach (var line in Lines) line.Tell(touched);
        if (_copies is not null && TimeProvider.System.GetElapsedTime(_copied) > BetweenCopies) Copy();
        return result;
    });

    public Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Whether the save's file is undamaged. Called after a request has failed.</summary>
    internal Task<bool> HasIntactSave() => _thread.Run(Save.IsFileIntact);

    /// <summary>Whether our own code is at fault, and not the disk or another program: repeating the request does not help then.</summary>
    internal bool IsOwnFault(Exception error) => !SaveFiles.IsDiskError(error) && Save.IsFileIntact();

    void Copy()
    {
        _copies?.Make(Save);
        _copied = TimeProvider.System.GetTimestamp();
    }

    static string FolderOf(ServerOptions options) => Directory.CreateDirectory(Path.Combine(options.DataFolder, "server")).FullName;

    /// <summary>Inspects the classes of records and commands in advance. Needs no server, and may run on any thread.</summary>
    internal static void PreloadContracts()
    {
        _ = new InitialData(typeof(GameModelContext).Assembly);
        InitialDataConverter.Preload();
        _ = CommandNames.Names;
    }

    public void Dispose()
    {
        _thread.Dispose();                                               // finishes the work that is waiting
        Players.Dispose();
        Copy();
        Save.Dispose();
        GameLog.Dispose();
        Content.Dispose();
        Definitions.Dispose();
    }
}
