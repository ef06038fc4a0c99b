using Hollowmere.World;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class QuietTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Frames_in_which_nothing_changes_allocate_nothing(bool inRegion)
    {
        const int seconds = 5, perSecond = 60;
        using var game = new RunningGame();
        game.Start();
        if (inRegion) game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        EndPassingTrains(game);
        for (int i = 0; i < 10 * perSecond; i++) Loop.Frame(1f / perSecond);
        long[] frames = new long[seconds * perSecond];
        for (int i = 0; i < frames.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Frame(1f / perSecond);
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        int loud = frames.Count(static bytes => bytes > 0);              // once a second the game looks whether the server answers
        Assert.True(loud <= seconds + 1, $"{loud} of {frames.Length} frames: {string.Join(' ', frames)}");
    }

    /// <summary>One that comes or goes is a change.</summary>
    static void EndPassingTrains(RunningGame game)
    {
        var spawners = new List<DecorativeConvoySpawner>();
        Scenes.GetAll(spawners);
        foreach (var spawner in spawners) spawner.Object.Active = false;
        game.Run(1);
    }
}
