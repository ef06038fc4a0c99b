using System.Diagnostics;

namespace Engine;

/// <summary>
/// How long a frame may see to new pictures, so that a popup full of them opens without a jerk. Workers paint them; what they finish
/// in a moment is waited for.
/// </summary>
sealed class PaintTime
{
    static readonly TimeSpan Share = TimeSpan.FromMilliseconds(4);

    readonly List<Task> _expected = [];
    TimeSpan _spent;

    /// <summary>Whether the game's own thread may begin another one; the first of a frame may take as long as it likes.</summary>
    public bool Left => _spent < Share;

    /// <summary>What still lacks in this frame is late: letters are waited for, pictures come with a later one unless they are urgent.</summary>
    public bool HasWaited { get; private set; }

    public void Begin() => (_spent, HasWaited) = (default, false);

    public void Spend(long since) => _spent += Stopwatch.GetElapsedTime(since);

    public void Expect(Task painting) => _expected.Add(painting);

    /// <summary>Whether something was expected, so that it is worth to look again.</summary>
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
