namespace Engine;

/// <summary>
/// Clears away, in the rest between two frames, what a window or a train has left on the heap. Otherwise the runtime would do that in
/// the midst of the next one, which needs the room and its frame's time.
/// </summary>
sealed class Tidying
{
    /// <summary>Bytes of a frame in which nothing happens, those worth the while, and those after which the runtime soon does it itself.</summary>
    const long Little = 64 << 10, Much = 2 << 20, Due = 5 << 20;
    const int Quiet = 30;                                                // frames

    long _tidied, _last;
    int _quiet, _count;

    public void Rest(TimeSpan left)
    {
        long now = GC.GetAllocatedBytesForCurrentThread();
        _quiet = now - _last < Little ? _quiet + 1 : 0;
        _last = now;
        long all = GC.GetTotalAllocatedBytes();
        if (_count != GC.CollectionCount(0)) (_tidied, _count) = (all, GC.CollectionCount(0));
        if (left < LoopState.LeastRest || all - _tidied < (_quiet < Quiet ? Due : Much)) return;
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
    }
}
