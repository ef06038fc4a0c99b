namespace Engine;

/// <summary>
/// Collects garbage in the time between two frames, for instance after a window has opened. Otherwise the runtime would do it in the middle
/// of the next frame that needs memory, and delay that.
/// </summary>
sealed class IdleGarbageCollector
{
    /// <summary>
    /// All are bytes of allocated memory: the most in a frame that counts as quiet; how much makes a collection worthwhile after a series
    /// of quiet frames; and how much makes it urgent, because the runtime would soon collect by itself.
    /// </summary>
    const long QuietFrameBytes = 64 << 10, WorthwhileBytes = 2 << 20, UrgentBytes = 5 << 20;
    const int QuietFrames = 30;

    long _collected, _last;
    int _quiet, _count;

    public void Idle(TimeSpan left)
    {
        long now = GC.GetAllocatedBytesForCurrentThread();
        _quiet = now - _last < QuietFrameBytes ? _quiet + 1 : 0;
        _last = now;
        long all = GC.GetTotalAllocatedBytes();
        if (_count != GC.CollectionCount(0)) (_collected, _count) = (all, GC.CollectionCount(0));
        if (left < LoopState.MinIdleTime || all - _collected < (_quiet < QuietFrames ? UrgentBytes : WorthwhileBytes)) return;
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
    }
}
