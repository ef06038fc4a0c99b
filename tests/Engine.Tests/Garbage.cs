namespace Engine.Tests;

static class Garbage
{
    const int Rounds = 5;

    /// <summary>
    /// The bytes that work leaves on this thread. The least of several: the compiler leaves some of its own while it is busy.
    /// </summary>
    public static long Of(Action work) => Enumerable.Range(0, Rounds).Min(_ =>
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });
}
