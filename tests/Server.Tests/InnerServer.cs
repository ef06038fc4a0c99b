using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Hollowmere.Server;
using Microsoft.AspNetCore.Builder;
using GameServer = Hollowmere.Server.GameServer;

namespace Hollowmere.ServerTests;

/// <summary>The server within the test's own process: it starts in no time, and its machine has whatever clock the test wants.</summary>
public sealed class InnerServer : TestedServer
{
    /// <summary>The one that the work of this moment belongs to, on whatever thread: the log is everybody's.</summary>
    static readonly AsyncLocal<InnerServer?> Working = new();

    readonly ConcurrentQueue<string> _complaints = [];
    readonly TimeProvider _time;
    readonly string[] _options;
    GameServer? _server;
    WebApplication _door;

    static InnerServer() => Engine.Logger.Default.Received += static (text, trace, type) =>
    {
        if (type != Engine.LogType.Log) Working.Value?._complaints.Enqueue($"{type}: {text}\n{trace}");
    };

    public InnerServer() : this(null) { }

    internal InnerServer(string? folder, params string[] options) : this(folder, TimeProvider.System, options) { }

    internal InnerServer(string? folder, TimeProvider time, params string[] options) : base(folder)
    {
        (_time, _options) = (time, options);
        Start();
    }

    public override string Address => $"{_door.Urls.Single()}{Api.Root}endpoints";
    public bool IsOpen => _server is not null;

    /// <summary>The program would end now.</summary>
    public bool WantsToEnd => _door.Lifetime.ApplicationStopping.IsCancellationRequested;

    public override string Complaints() => string.Join('\n', _complaints);

    /// <summary>The next one finds the files as they stood in the midst of the last one's life.</summary>
    public override void KillAndStart(Action? between = null)
    {
        string files = Path.Combine(DataFolder, "server"), kept = Path.Combine(DataFolder, "kept");
        _server!.Run(() => Copy(files, kept)).GetAwaiter().GetResult();
        End();
        Directory.Delete(files, recursive: true);
        Directory.Move(kept, files);
        between?.Invoke();
        Start();
    }

    internal static void Copy(string from, string to)
    {
        foreach (string file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    [MemberNotNull(nameof(_door))]
    void Start()
    {
        Working.Value = this;
        var options = ServerOptions.Read([DataFolder, .. _options]);
        _server = GameServer.Open(options, _time);
        _door = Api.Create(options.Port);
        _door.Use((_, next) =>
        {
            Working.Value = this;
            return next();
        });
        if (_server is null) _door.ServeClosed(Key); else _door.Serve(Key, _server);
        _door.StartAsync().GetAwaiter().GetResult();
        HttpHandlers.SetLaunchKey(new(Address), Key);
        Working.Value = null;
    }

    private protected override void End()
    {
        _door.DisposeAsync().AsTask().GetAwaiter().GetResult();
        _server?.Dispose();
    }
}

/// <summary>The clock of a machine on which anything may happen.</summary>
sealed class OddClock : TimeProvider
{
    public TimeSpan Ahead { get; set; }
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;
    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + Ahead;
}
