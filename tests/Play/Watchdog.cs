using System.Diagnostics;

namespace Hollowmere.Play;

/// <summary>Kills a game that hangs or whose test is cancelled, until it is disposed.</summary>
sealed class Watchdog : IDisposable
{
    static readonly TimeSpan Timeout = TimeSpan.FromMinutes(15);

    readonly CancellationTokenSource _over = CancellationTokenSource.CreateLinkedTokenSource(TestContext.Current.CancellationToken);
    readonly CancellationTokenRegistration _ending;

    public Watchdog(Process game)
    {
        _ending = _over.Token.Register(game.Kill);
        _over.CancelAfter(Timeout);
    }

    public void Dispose()
    {
        _ending.Dispose();
        _over.Dispose();
    }
}
