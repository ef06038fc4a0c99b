using System.Diagnostics;

namespace Engine;

/// <summary>
/// Limits the time that a frame spends on new pictures, so that a popup full of them opens without stuttering. Workers paint them; the
/// frame waits for what they finish within a moment.
/// </summary>
sealed class PaintBudget
{
    static readonly TimeSpan Share = TimeSpan.FromMilliseconds(4);

    readonly List<Task> _expected = [];
    TimeSpan _spent;

    /// <summary>
    /// Whether the game's own thread may begin another picture in this frame. The first one may take as long as it needs.
    /// </summary>
    public bool Left => _spent < Share;

    /// <summary>
    /// Whether this frame has already waited for the workers. Letters that are still missing are waited for; pictures come in a later
    /// frame, unless they are urgent.
    /// </summary>
    public bool HasWaited { get; private set; }

    public void Begin() => (_spent, HasWaited) = (default, false);

    public void Spend(long since) => _spent += Stopwatch.GetElapsedTime(since);

    public void Expect(Task painting) => _expected.Add(painting);

    /// <summary>
    /// Waits a moment for the workers. Returns whether there was something to wait for, so that it is worth drawing again.
    /// </summary>
    public bool Wait() => Wait(Share);

    public void WaitForAll() => Wait(Timeout.InfiniteTimeSpan);

    bool Wait(TimeSpan longest)
    {
        if (_expected.Count == 0) return false;
        ((IAsyncResult)Task.WhenAll(_expected)).AsyncWaitHandle.WaitOne(longest);
        _expected.RemoveAll(static painting => painting.IsCompleted);
        return HasWaited = true;
    }
}
