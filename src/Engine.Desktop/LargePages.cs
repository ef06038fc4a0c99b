using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Makes Linux use large memory pages while the game starts. A graphics driver, above all one that draws in software, then takes a hundred
/// megabytes from the C library, and in small pages the system takes longer to hand them out than the driver to fill them.
/// </summary>
static unsafe class LargePages
{
    const int HeapSize = 256 << 20, LargestBlock = 32 << 20, DefaultThreshold = 128 << 10;
    const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
    const int HugePage = 2 << 20, WantsHugePages = 14;

    /// <summary>
    /// Reserves a heap of large pages for what this thread allocates from now on. The part of it that is never used costs nothing.
    /// </summary>
    public static void Prepare() => Try(static () =>
    {
        SetOption(MapThreshold, LargestBlock);                           // smaller blocks come from the heap, not each from the system
        SetOption(TrimThreshold, int.MaxValue);                          // the heap never shrinks
        SetOption(TopPad, HeapSize);
        void* first = NativeMemory.Alloc(HugePage);                      // makes the heap grow
        SetOption(TopPad, DefaultThreshold);
        nuint start = ((nuint)first + HugePage - 1) & ~(nuint)(HugePage - 1);
        _ = Advise(start, HeapSize - HugePage, WantsHugePages);
        NativeMemory.Free(first);
    });

    /// <summary>
    /// Goes back to the usual threshold once the game has started: large pictures come and go then, and in the heap they would leave gaps
    /// of hundreds of megabytes that nothing uses.
    /// </summary>
    public static void RestoreThreshold() => Try(static () => SetOption(MapThreshold, DefaultThreshold));

    static void Try(Action change)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            change();
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries have no such options.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "madvise")]
    static extern int Advise(nuint start, nuint length, int advice);
}
