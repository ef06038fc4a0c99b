namespace Corvane.Common.Async;

/// <summary>
/// A semaphore for tasks that all run on one thread. A waiting task is not woken by a release, but checks the count again each time the
/// thread has done its other work. The class of the same name in the base library blocks and serves several threads.
/// </summary>
public sealed class SemaphoreSlim(int initial, int maxSize)
{
    public sealed class TimeoutException : Exception;

    int _count = initial;

    public SemaphoreSlim(int maxSize = 0) : this(maxSize, maxSize) { }

    public int CurrentCount => _count;

    public Task<bool> WaitAsync(CancellationToken cancellation = default) => WaitAsync(0, cancellation);

    /// <summary>
    /// Returns false after the timeout; 0 means that there is none. If a unit is free, it is taken even after a cancellation.
    /// </summary>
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
