using System.Diagnostics;

namespace Hollowmere.Play;

/// <summary>A game that hangs, or whose test was called off, is ended; unless this was disposed before.</summary>
sealed class Patience : IDisposable
{
    static readonly TimeSpan Longest = TimeSpan.FromMinutes(15);

    readonly CancellationTokenSource _over = CancellationTokenSource.CreateLinkedTokenSource(TestContext.Current.CancellationToken);
    readonly CancellationTokenRegistration _ending;

    public Patience(Process game)
    {
        _ending = _over.Token.Register(game.Kill);
        _over.CancelAfter(Longest);
    }

    public void Dispose()
    {
        _ending.Dispose();
        _over.Dispose();
    }
}
