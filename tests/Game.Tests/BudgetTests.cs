namespace Hollowmere.GameTests;

[Collection("alone")]
public sealed class BudgetTests
{
    [Fact]
    public void The_players_first_picture_keeps_to_what_a_frame_may_take()
    {
        using var game = new RunningGame();
        game.Start();
        var world = Host.Current.Get<WorldPainter>();
        game.Until(() => world.DrawCalls > 0 && game.Device.Interface is { Draws.Count: > 0 });
        Assert.InRange(world.DrawCalls, 1, 100);
        Assert.InRange(world.Triangles, 1, 150_000);
        Assert.InRange(game.Device.Interface!.Draws.Count, 1, 10);
        Assert.InRange(game.Device.Interface.Vertices.Count / 4, 1, 1500);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(25001)]
    [InlineData(25002)]
    [InlineData(25003)]
    [InlineData(25004)]
    public void A_region_opens_within_what_a_frame_may_take(int id)
    {
        using var game = new RunningGame();
        game.Start();
        var world = Host.Current.Get<WorldPainter>();
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(id));
        game.Until(static () => RunningGame.Find<TrainManagerBehaviour>() != null);
        game.Run(3);
        Assert.InRange(world.DrawCalls, 1, 100);
        Assert.InRange(world.Triangles, 1, 150_000);
    }
}
