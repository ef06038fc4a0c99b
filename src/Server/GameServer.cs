namespace Hollowmere.Server;

/// <summary>All that the running server owns. Whatever touches players or the save runs on its one thread.</summary>
public sealed class GameServer : IDisposable
{
    static readonly TimeSpan BetweenCopies = TimeSpan.FromMinutes(1);

    readonly ModelThread _thread = new();
    Copies? _copies;
    long _copied;

    /// <summary>Null, with the reason in the log, when the save is out of reach or was written by a newer game.</summary>
    public static GameServer? Open(ServerOptions options, TimeProvider time)
    {
        try
        {
            var folder = new SaveFolder(FolderOf(options));
            var server = new GameServer(options, time, folder.Open()) { _copies = folder.Copies };
            server.Copy();
            _ = server.Run(server.Players.Rehearse);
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

    /// <summary>What the game reports of itself.</summary>
    internal RotatingLog GameLog { get; }
    public GameClock Clock { get; }
    internal Company Company { get; }
    internal Documents Documents { get; }
    internal Profiles Profiles { get; }
    internal GuildRegister Guilds { get; }
    internal Companions Companions { get; }

    /// <summary>The games that listen to documents.</summary>
    internal LinkedList<CloudLine> Lines { get; } = [];

    /// <summary>Made by the first who needs it, on the one thread: the game can already ask for addresses then.</summary>
    internal Life[] Life => field ??= Server.Life.All(this);
    internal PlayerList Players { get; }
    internal Accounts Accounts { get; }

    /// <summary>Listeners hear of what the work has done when it is over, and so never of what was taken back.</summary>
    public Task<T> Run<T>(Func<T> work) => _thread.Run(() =>
    {
        var result = work();
        var touched = Documents.TakeTouched();
        foreach (var line in Lines) line.Tell(touched);
        if (_copies is not null && TimeProvider.System.GetElapsedTime(_copied) > BetweenCopies) Copy();
        return result;
    });

    public Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Asked when something has failed.</summary>
    internal Task<bool> HasSoundSave() => _thread.Run(Save.IsStillSound);

    /// <summary>Whether the code itself is at fault, and not the disk or another program: then it does not help to ask again.</summary>
    internal bool IsToBlameFor(Exception error) => !SaveFiles.IsOfTheDisk(error) && Save.IsStillSound();

    void Copy()
    {
        _copies?.Make(Save);
        _copied = TimeProvider.System.GetTimestamp();
    }

    static string FolderOf(ServerOptions options) => Directory.CreateDirectory(Path.Combine(options.DataFolder, "server")).FullName;

    /// <summary>What can be looked at before there is a server, and by any thread.</summary>
    internal static void StudyRecords()
    {
        _ = new InitialData(typeof(GameModelContext).Assembly);
        InitialDataConverter.Study();
        _ = CommandNames.Names;
    }

    public void Dispose()
    {
        _thread.Dispose();                                               // finishes what is asked
        Players.Dispose();
        Copy();
        Save.Dispose();
        GameLog.Dispose();
        Content.Dispose();
        Definitions.Dispose();
    }
}
