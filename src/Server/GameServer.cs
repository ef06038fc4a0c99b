using Definitions;
using Hollowmere.Backend;
using Hollowmere.Models;

namespace Hollowmere.Server;

/// <summary>All that the running server owns. Whatever touches players or the save runs on its one thread.</summary>
public sealed class GameServer : IDisposable
{
    readonly ModelThread _thread = new();

    public GameServer(ServerOptions options, TimeProvider time)
    {
        Options = options;
        Directory.CreateDirectory(Path.Combine(options.DataFolder, "server"));
        _ = new InitialData(typeof(GameModelContext).Assembly);          // teaches the reader the models' records
        DefinitionsFile = new(Path.Combine(options.Content, "data.sqlite"));
        Definitions = new(DefinitionsFile.Checksum, DefinitionsFile.Path);
        Content = new(Path.Combine(options.Content, "server.sqlite"));
        Save = new(Path.Combine(options.DataFolder, "server/save.sqlite"));
        Clock = new(time, Save);
        Players = new(this);
        Accounts = new(this);
    }

    public ServerOptions Options { get; }
    public DefinitionsFile DefinitionsFile { get; }
    public GameDefinitions Definitions { get; }
    public ServerContent Content { get; }
    internal Save Save { get; }
    public GameClock Clock { get; }
    internal PlayerList Players { get; }
    internal Accounts Accounts { get; }

    public Task<T> Run<T>(Func<T> work) => _thread.Run(work);

    public void Dispose()
    {
        _thread.Dispose();                                               // finishes what is asked
        Players.Dispose();
        Save.Dispose();
        Content.Dispose();
        Definitions.Dispose();
    }
}
