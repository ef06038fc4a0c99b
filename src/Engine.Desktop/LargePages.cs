using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// A graphics driver, above all one that draws in software, takes a hundred megabytes from the C library while the game starts.
/// In small pages the system needs longer to hand them out than the driver to fill them; Linux gives large ones to who asks.
/// </summary>
static unsafe class LargePages
{
    const int Room = 256 << 20, LargestBlock = 32 << 20, Usual = 128 << 10;
    const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3;
    const int HugePage = 2 << 20, WantsHugePages = 14;

    /// <summary>For what this thread takes from now on. Room that is never used costs nothing.</summary>
    public static void Prepare() => Try(static () =>
    {
        SetOption(MapThreshold, LargestBlock);                           // from the room, not one by one from the system
        SetOption(TrimThreshold, int.MaxValue);                          // the room stays
        SetOption(TopPad, Room);
        void* first = NativeMemory.Alloc(HugePage);                      // makes the room
        SetOption(TopPad, Usual);
        nuint start = ((nuint)first + HugePage - 1) & ~(nuint)(HugePage - 1);
        _ = Advise(start, Room - HugePage, WantsHugePages);
        NativeMemory.Free(first);
    });

    /// <summary>Once the game has started, large pictures come and go. In the room they would leave gaps, hundreds of megabytes that nobody uses.</summary>
    public static void Settle() => Try(static () => SetOption(MapThreshold, Usual));

    static void Try(Action change)
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            change();
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library has its own ways.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetOption(int option, int value);

    [DllImport("libc", EntryPoint = "madvise")]
    static extern int Advise(nuint start, nuint length, int advice);
}
