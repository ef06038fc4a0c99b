using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using Hollowmere.Server;
using Microsoft.AspNetCore.Builder;
using GameServer = Hollowmere.Server.GameServer;

namespace Hollowmere.ServerTests;

/// <summary>Runs the server within the test's own process, where it starts fast and can have any clock.</summary>
public sealed class InnerServer : TestedServer
{
    /// <summary>
    /// The server to which the current work belongs, on any thread. All servers write to the same log, so this tells whose message it is.
    /// </summary>
    static readonly AsyncLocal<InnerServer?> Current = new();

    readonly ConcurrentQueue<string> _complaints = [];
    readonly TimeProvider _time;
    readonly string[] _options;
    GameServer? _server;
    WebApplication _door;

    static InnerServer() => Engine.Logger.Default.Received += static (text, trace, type) =>
    {
        if (type != Engine.LogType.Log) Current.Value?._complaints.Enqueue($"{type}: {text}\n{trace}");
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

    /// <summary>Whether the server's process would end now.</summary>
    public bool WantsToEnd => _door.Lifetime.ApplicationStopping.IsCancellationRequested;

    public override string Complaints() => string.Join('\n', _complaints);

    /// <summary>Starts a new server with the files as they were while the last one was still running, as after a crash.</summary>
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
        Current.Value = this;
        var options = ServerOptions.Read([DataFolder, .. _options]);
        _server = GameServer.Open(options, _time);
        _door = Api.Create(options.Port);
        _door.Use((_, next) =>
        {
            Current.Value = this;
            return next();
        });
        if (_server is null) _door.ServeClosed(Key); else _door.Serve(Key, _server);
        _door.StartAsync().GetAwaiter().GetResult();
        HttpHandlers.SetLaunchKey(new(Address), Key);
        Current.Value = null;
    }

    private protected override void End()
    {
        _door.DisposeAsync().AsTask().GetAwaiter().GetResult();
        _server?.Dispose();
    }
}

/// <summary>The clock of a machine, whose time and time zone a test can change.</summary>
sealed class OddClock : TimeProvider
{
    public TimeSpan Ahead { get; set; }
    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;
    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + Ahead;
}
