/*
 * Queues continuations from any thread until the loop calls Run. The constructor installs the
 * object as the current thread's context, so it must be created on the game's thread. Idle sleeps
 * there until a post from elsewhere sets the event.
 */
using System.Collections.Concurrent;

namespace Engine;

/// <summary>Brings what follows an await back to the game's thread, once a frame.</summary>
sealed class GameThread : SynchronizationContext, IDisposable
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> _waiting = new();
    readonly SynchronizationContext? _before = Current;
    readonly ManualResetEventSlim _called = new(initialState: false, spinCount: 0);
    readonly int _home = Environment.CurrentManagedThreadId;

    public GameThread() => SetSynchronizationContext(this);

    public override void Post(SendOrPostCallback d, object? state)
    {
        _waiting.Enqueue((d, state));
        if (Environment.CurrentManagedThreadId != _home) _called.Set();
    }

    /// <summary>Waits until another thread posts something, but not longer than this.</summary>
    public void Idle(TimeSpan longest) => _called.Wait(longest);

    public void Run()
    {
        // Reset before the count is read, so that a later post still ends the next wait.
        _called.Reset();
        // Counted once: what these callbacks post waits for the next Run, so they can't keep this
        // one going forever.
        for (int left = _waiting.Count; left > 0 && _waiting.TryDequeue(out var next); left--)
        {
            try
            {
                next.Call(next.State);
            }
            catch (Exception problem)
            {
                if (!Host.Ends(problem)) Host.Problem("A task failed.", problem);
            }
        }
    }

    public void Dispose()
    {
        if (Current == this) SetSynchronizationContext(_before);
    }
}
