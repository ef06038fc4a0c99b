namespace Engine.Tests;

static class Garbage
{
    const int Rounds = 5;

    /// <summary>
    /// Returns how many bytes the work allocates on this thread: the least of several runs, since the JIT compiler allocates some, too,
    /// while it is busy, and so does the first cast after a full garbage collection.
    /// </summary>
    public static long Of(Action work) => Enumerable.Range(0, Rounds).Min(_ =>
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
