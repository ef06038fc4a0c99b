using Definitions;

namespace Hollowmere.GameTests;

[Collection("alone")]
public sealed class QuietTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Frames_in_which_nothing_changes_allocate_nothing(bool inRegion)
    {
        using var game = new RunningGame();
        game.Start();
        if (inRegion) game.Play("""tap "Map" """, """tap "Go there" """, "until JobMarker 60", "gone ScreenTransitionPopup");
        EndPassingTrains(game);
        long[] spells = [.. Enumerable.Range(0, 30).Select(static _ => Allocated(seconds: 1))];
        Assert.Contains(0, spells);                                      // in some of these seconds, the heartbeat and its answer allocate
    }

    [Fact]
    public void Passing_trains_and_sounds_leave_hardly_any_garbage()
    {
        using var game = new RunningGame();
        game.Device.Sounds = static _ => new(new short[44100], 1, 44100);
        game.Start();
        // A piece of music lasts only a second here, and each start allocates.
        RunningGame.Find<MusicManagerBehaviour>()!.SetActive(false);
        game.Run(5);
        var seconds = new List<long>();
        for (int i = 0; i < 12; i++)                                     // trains keep passing
        {
            game.Context.Sounds.PlayAudioClip(GenericAudioClip.whistle);
            seconds.Add(Allocated(seconds: 1));
        }
        Assert.InRange(seconds.Min(), 0, 500);                           // in the other seconds, a train may have come or gone
    }

    static long Allocated(int seconds)
    {
        const int perSecond = 60;
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < seconds * perSecond; i++) Loop.Frame(1f / perSecond);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <summary>Removes the passing trains, since allocations are allowed whenever one appears or leaves.</summary>
    static void EndPassingTrains(RunningGame game)
    {
        foreach (var spawner in RunningGame.FindAll<DecorativeConvoySpawner>()) spawner.Object.Active = false;
        game.Run(1);
    }
}
