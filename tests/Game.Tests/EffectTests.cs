/*
 * Checks that effects and figures are reused once they have finished. Effects are asked for by
 * name from the VfxManager, and the dispatcher figure comes from the context's pool. Both tests
 * run a first use to its end, ask again, and expect the same instance in working order.
 */
namespace Hollowmere.GameTests;

public sealed class EffectTests
{
    const string Glow = "Factory_Glow_Particle";

    [Fact]
    public void Effects_come_by_name_go_in_time_and_are_used_again()
    {
        using var game = new RunningGame();
        game.Start();
        var effects = game.Context.VfxManager;
        var place = new SceneObject("Place", RunningGame.Find<VfxCanvasBehaviour>()!.Transform);

        var first = effects.CreateVfx(place.Transform, Glow, 1.9f);
        Assert.NotNull(first.Get<UiParticles>());
        double start = Clock.Real;
        game.Run(1 / 60f);
        Assert.True(first.ActiveAndEnabled && first.Playing);
        game.Until(() => !first.ActiveAndEnabled);
        Assert.True(Clock.Real - start > 0.9);

        var second = effects.CreateVfxOverlay(new(200, 100), Glow, 0);
        // The wait above matters: only an effect that has finished is handed out again.
        Assert.Same(first, second);
        Assert.Equal(200, second.Transform.Position.X, 0.1f);
        Assert.Equal(100, second.Transform.Position.Y, 0.1f);
        effects.DestroyAll();
        Assert.False(second.ActiveAndEnabled);

        // This effect hangs below the place and is destroyed with it. The next request must
        // therefore yield a live one, not the dead instance.
        effects.CreateVfx(place.Transform, Glow, 0);
        EngineObject.Destroy(place);
        game.Run(0.1f);
        Assert.True(effects.CreateVfxOverlay(default, Glow, 0).ActiveAndEnabled);
        Assert.Throws<ArgumentException>(() => effects.CreateVfxOverlay(default, "Rain of frogs", 0));
    }

    [Fact]
    public void A_dispatcher_walks_until_he_is_called_and_makes_room_for_the_next()
    {
        using var game = new RunningGame();
        game.Start();
        var template = Assets.Load<AnimatedDispatcherFigureBehaviour>(nameof(AnimatedDispatcherFigureBehaviour));
        var figure = game.Context.Pool.Retrieve(template, null)!;
        figure.Init();
        game.Run(2);
        Assert.True(figure.PathAnimator.State.Is("Loop 0"));
        figure.Leave();
        game.Run(1);
        // Leaving has to switch the figure off within a second and hand it back, or the pool
        // couldn't return the same one next.
        Assert.False(figure.Object.ActiveInTree);

        Assert.Same(figure, game.Context.Pool.Retrieve(template, null));
        // Init runs again after each retrieval, and the walk must start over with nothing left
        // from the departure.
        figure.Init();
        game.Run(1);
        Assert.True(figure.PathAnimator.State.Is("Loop 0"));
    }
}
