using Hollowmere.Server;
using Microsoft.AspNetCore.Builder;
using GameServer = Hollowmere.Server.GameServer;

namespace Hollowmere.ServerTests;

/// <summary>The real server within the test's own process: it starts in no time, and its machine has whatever clock the test wants.</summary>
sealed class InnerServer : IServerDoor, IDisposable
{
    readonly GameServer? _server;
    readonly WebApplication _door;

    public InnerServer(string folder, TimeProvider? time = null, string? player = null)
        : this(new ServerOptions(folder) { IsDevelopment = true, NewPlayer = player }, time) { }

    public InnerServer(ServerOptions options, TimeProvider? time = null)
    {
        _door = Api.Create(options.Port);
        _server = GameServer.Open(options, time ?? TimeProvider.System);
        if (_server is null) _door.ServeClosed(IServerDoor.Key); else _door.Serve(IServerDoor.Key, _server);
        _door.StartAsync().GetAwaiter().GetResult();
    }

    public bool IsOpen => _server is not null;

    /// <summary>The program would end now.</summary>
    public bool WantsToEnd => _door.Lifetime.ApplicationStopping.IsCancellationRequested;

    public string Url(string route) => _door.Urls.Single() + Api.Root + route;

    public void Dispose()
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
