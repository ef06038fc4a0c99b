namespace Engine;

/// <summary>
/// Clears away, in the rest between two frames, what a window or a train has left on the heap. Otherwise the runtime would do that in
/// the midst of the next one, which needs the room and its frame's time.
/// </summary>
sealed class Tidying
{
    const long Much = 2 << 20, Little = 64 << 10;                        // bytes: worth the while; of a frame in which nothing happens
    const int Quiet = 30;                                                // frames

    static readonly TimeSpan LeastRest = TimeSpan.FromMilliseconds(8);

    long _tidied, _last;
    int _quiet;

    public void Rest(TimeSpan left)
    {
        long now = GC.GetAllocatedBytesForCurrentThread();
        _quiet = now - _last < Little ? _quiet + 1 : 0;
        _last = now;
        if (_quiet < Quiet || now - _tidied < Much || left < LeastRest) return;
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
        _tidied = now;
    }
}
