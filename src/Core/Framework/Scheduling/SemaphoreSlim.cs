namespace Corvane.Common.Async;

/// <summary>
/// Counts units for tasks of one thread. It wakes nobody: who waits asks again each time the thread's other work has had its
/// turn. Apart from its namesake of the base library, which blocks and serves many threads.
/// </summary>
public sealed class SemaphoreSlim(int initial, int maxSize)
{
    public sealed class TimeoutException : Exception;

    int _count = initial;

    public SemaphoreSlim(int maxSize = 0) : this(maxSize, maxSize) { }

    public int CurrentCount => _count;

    public Task<bool> WaitAsync(CancellationToken cancellation = default) => WaitAsync(0, cancellation);

    /// <summary>False when the time ran out; 0 waits as long as it takes. A free unit is taken whatever else holds.</summary>
    public async Task<bool> WaitAsync(int timeoutMilliseconds, CancellationToken cancellation = default)
    {
        var deadline = timeoutMilliseconds > 0 ? Clock.Utc.AddMilliseconds(timeoutMilliseconds) : DateTime.MaxValue;
        while (_count <= 0)
        {
            cancellation.ThrowIfCancellationRequested();
            if (Clock.Utc >= deadline) return false;
            await Task.Yield();
        }
        _count--;
        return true;
    }

    public void Release() => _count = Math.Min(_count + 1, maxSize);
}
