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
}
