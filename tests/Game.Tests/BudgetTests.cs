namespace Hollowmere.GameTests;

[Collection("game")]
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
}
