namespace Hollowmere.Benchmarks;

/// <summary>
/// The player's station with its interface in a window of 1280 by 720. The limits are for a machine on which the processor does the
/// graphics chip's work.
/// </summary>
public sealed class StationFrame : Topic
{
    const double LongestInMilliseconds = 40;

    public override void Measure()
    {
        using var game = new PlayedGame(PlayedGame.Window());
        Show("a median frame of the station", PlayedGame.MedianFrame(40));
        Print("a hundred frames of station and interface at rest", Enumerable.Range(0, 12).Min(static _ => Allocated(100)), 0, "bytes");
        Show(
            "a mean frame while the camera is dragged",
            Enumerable.Range(0, 3).Min(static _ => PlayedGame.Play("drag 50%,40% -300 0\ndrag 50%,40% 300 0").Average()));
    }

    static void Show(string name, double milliseconds) =>
        Print($"{name} / a 25th of a second", milliseconds / LongestInMilliseconds, 1, $"{1000 / milliseconds:N0} frames a second");

    /// <summary>
    /// Returns how many bytes some frames allocate. It is not zero when the game happens to talk to its server, a child begins another
    /// game, or a train arrives.
    /// </summary>
    static long Allocated(int frames)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames; i++) PlayedGame.Frame();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
