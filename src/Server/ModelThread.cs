/*
 * Queues work for one background thread; Run returns a task that carries the result or the
 * exception, so failed work does not end the thread.
 */
using System.Collections.Concurrent;

namespace Hollowmere.Server;

/// <summary>Runs one piece of work after another on a single thread, since the models have no locks.</summary>
sealed class ModelThread : IDisposable
{
    readonly BlockingCollection<Action> _work = [];
    readonly Thread _thread;

    public ModelThread()
    {
        _thread = new(Work) { Name = "models", IsBackground = true };
        _thread.Start();
    }

    public Task<T> Run<T>(Func<T> work)
    {
        // Keeps the caller's continuation off the models thread, where it would hold up the queue.
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _work.Add(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task;
    }

    public void Dispose()
    {
        // Lets the loop end once the queue is empty; only after Join is the queue no longer in
        // use.
        _work.CompleteAdding();
        _thread.Join();
        _work.Dispose();
    }

    void Work()
    {
        foreach (var piece in _work.GetConsumingEnumerable()) piece();
    }
}
