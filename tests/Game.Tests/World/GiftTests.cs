/*
 * Lets 20 minutes pass in a running game so that gifts wait on the platforms, then collects them
 * through their markers. One test checks that a double click takes a single gift, the other
 * follows the engine that comes after a gift and checks its track.
 */
using Hollowmere.Models.Whistles;

namespace Hollowmere.GameTests;

public sealed class GiftTests
{
    [Fact]
    public void Who_clicks_a_gift_gets_it_and_nothing_else_also_while_the_train_of_another_passes()
    {
        const int onPlatforms = 1;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Advance(TimeSpan.FromMinutes(20));
        int waiting = Count();
        Assert.True(waiting >= 3);
        // The markers appear seconds apart, by the server's clock.
        game.Until(() => RunningGame.FindAll<WhistleMarker>().Count == waiting);
        // The second click of each pair falls where the marker was. The count may still drop by
        // only one, and no popup may have opened by the end.
        for (; waiting > 0; waiting--)
        {
            game.Play("twice WhistleMarker", "wait 0.5");
            Assert.Equal(waiting - 1, Count());
        }
        Assert.True(game.Context.Popups.IsEmpty());

        int Count()
        {
            List<WhistleData> whistles = [];
            game.Context.GetModel<IWhistleModel>().Get(
                whistles, one => one.Category == onPlatforms && one.IsCollectable(game.Context.ServerTime));
            return whistles.Count;
        }
    }

    /// <summary>Shorter ways lead over tracks that are only laid at later levels.</summary>
    [Fact]
    public void The_train_that_passes_after_a_gift_takes_the_track_without_a_platform()
    {
        const float track = 34.8f, platformEnd = 28;
        using var game = new RunningGame(player: "carpenter");
        game.Start();
        game.Advance(TimeSpan.FromMinutes(20));
        game.Until(static () => RunningGame.Find<WhistleMarker>() != null);
        game.Play("tap WhistleMarker");
        var whistles = RunningGame.Find<WhistleManagerBehaviour>()!;
        var passed = new List<float>();
        // Collects the engine's X each time it is seen within 28 units of the middle. The wait
        // ends only when the engine is gone and something was collected, because Assert.All would
        // also pass on an empty list.
        game.Until(() =>
        {
            var engine = whistles.GetInChildren<AITrainLocomotiveBehaviour>();
            if (engine is { ActiveAndEnabled: true } && MathF.Abs(engine.MainPivot.Position.Z) < platformEnd)
                passed.Add(engine.MainPivot.Position.X);
            return engine == null && passed.Count > 0;
        });
        Assert.All(passed, static x => Assert.Equal(track, x, 0.1f));
    }
}
