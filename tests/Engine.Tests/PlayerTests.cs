/*
 * Tests the players of ready-made motions: clips, an animator with states, a film on a screen and
 * a figure with skins. Each test clones a template from the shared content, runs the game for some
 * seconds and compares times and positions with values worked out from the XML. Since frames do
 * not end exactly on those seconds, pairs of numbers are compared through Near, which allows a
 * small distance. After each test, Dispose also demands that the content was read without a
 * problem.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PlayerTests : IDisposable
{
    /// <summary>
    /// The sizes differ on purpose: the film is 200 by 100 on a screen of 100 by 100, and the miner
    /// 100 by 200 in a figure of 50 by 50, so both must be scaled to fit.
    /// </summary>
    readonly ContentFolder _content = new(
        ("motions/door.xml", """
            <motions>
              <on event="Open"><tween of="Wing" rot="0..90" time="1" /><raise event="Creak" /></on>
              <on event="Idle"><tween of="Wing" pos="0 0..10 0" time="0.5" /></on>
            </motions>
            """),
        ("ui/Door.xml", "<ClipPlayer use='door' automatic='false'><Object id='Wing' /></ClipPlayer>"),
        ("ui/Walker.xml", """
            <Animator>
              <parameter name="IsLeaving" kind="Bool" />
              <on event="Walk" loop="true" tag="Busy"><tween of="Foot" pos="0 0..10 0" time="1" /></on>
              <on event="Leave" when="$IsLeaving" next="Gone"><tween of="Foot" alpha="0" time="0.5" /></on>
              <on event="Gone"><set of="Foot" active="false" /></on>
              <Object id="Foot" />
            </Animator>
            """),
        ("ui/Film.xml",
            "<Director size='200 100'><on event='Play'><tween of='Star' pos='0 0..100 0' time='1' /></on><Object id='Star' /></Director>"),
        ("ui/Cinema.xml", "<VideoPlayer size='100 100' clip='Film' loop='true' />"),
        ("ui/Miner.xml", """
            <FigureData size="100 200">
              <on event="Dig" loop="true"><tween of="Arm" rot="0..90" time="1" /></on>
              <skin name="Gold" arm="gold" /><skin name="Iron" arm="iron" />
              <Object id="Body"><Image id="Arm" /></Object>
            </FigureData>
            """),
        ("ui/Stage.xml", "<Figure size='50 50' data='Miner' skin='Gold' />"),
        ("sprites/gold.xml", "<ShapeSprite />"), ("sprites/iron.xml", "<ShapeSprite />"));

    public void Dispose()
    {
        Assert.Empty(_content.Problems);
        _content.Dispose();
    }

    static T Made<T>(string template) where T : Component => EngineObject.Clone(Assets.Load<T>(template));

    [Fact]
    public void Clips_count_their_passes_run_backwards_and_stop_at_the_start()
    {
        var door = Made<ClipPlayer>("Door");
        var wing = door.Transform[0].Object;
        var (open, idle) = (door["Open"]!, door["Idle"]!);
        string ended = "";
        door.Finished.Add(name => ended += name);

        idle.Loop = true;
        door.Play("Idle");
        _content.Game.Run(1.3f);
        // 1.3 / 0.5 = 2.6 passes: the whole passes are counted too, and 0.6 of the third puts the
        // wing at 6.
        Assert.Equal((2.6f, 6f), (idle.NormalizedTime, wing.Rect!.AnchoredPosition.X), new Near());
        door.Stop();
        Assert.Equal((0f, false), (idle.Time, door.Playing));

        // With Hold the time counts on past the end, to 1.5, while the wing stays at its last
        // angle.
        open.Hold = true;
        door.Play("Open");
        _content.Game.Run(1.5f);
        Assert.Equal((1.5f, 90f), (open.Time, wing.Transform.LocalEuler.Z), new Near());
        (open.NormalizedTime, open.Speed, open.Hold) = (1, -2, false);
        // From time 1 at speed -2, a quarter of a second goes back to 0.5, half of the 90 degrees.
        // The next run reaches 0, where a clip played backwards ends.
        _content.Game.Run(0.25f);
        Assert.Equal((0.5f, 45f), (open.Time, wing.Transform.LocalEuler.Z), new Near());
        _content.Game.Run(0.5f);
        Assert.Equal((0f, 0f), (open.Time, wing.Transform.LocalEuler.Z), new Near());
        // One name only: neither stopping Idle nor holding Open past its end counts as finished.
        Assert.Equal("Open", ended);

        // Sampling poses the object without playing: 0.25 of 0.5 seconds is half of the way to 10.
        door.Sample(Assets.Load<Motion>("door/Idle"), 0.25f);
        Assert.Equal(5, wing.Rect.AnchoredPosition.X, 0.01f);
    }

    [Fact]
    public void An_animator_goes_from_state_to_state_by_itself_and_on_conditions()
    {
        var walker = Made<Animator>("Walker");
        string left = "";
        walker.Left.Add(name => left += name + " ");
        _content.Game.Run(2.5f);
        Assert.True(walker.State is { Tag: "Busy", Time: > 2.4f and < 2.6f } && walker.State.Is("Walk"));
        walker.Set("IsLeaving", true);
        _content.Game.Run(0.1f);
        // The condition matters only for entering Leave. Taking it back does not return to Walk,
        // and after 0.5 seconds "next" leads on to Gone.
        walker.Set("IsLeaving", false);
        Assert.True(walker.State.Is("Leave"));
        _content.Game.Run(1);
        Assert.True(walker.State.Is("Gone") && !walker.Transform[0].Object.Active);
        Assert.Equal("Walk Leave ", left);
    }

    [Fact]
    public void A_film_fills_its_screen_and_begins_anew()
    {
        var cinema = Made<VideoPlayer>("Cinema");
        int ended = 0;
        cinema.Ended.Add(() => ended++);
        cinema.Play();
        // The film lasts one second, so it has ended once and stands at 0.5 of its second pass, 50
        // of 100.
        _content.Game.Run(1.5f);
        var film = cinema.Transform[0];
        Assert.Equal((0.5f, 50f), (film.LocalScale.X, film[0].Object.Rect!.AnchoredPosition.X), new Near());
        Assert.Equal((1, true), (ended, cinema.Playing));
        cinema.Stop();
        _content.Game.Run(0.1f);
        Assert.Equal(0, cinema.Transform.Count);
    }

    [Fact]
    public void A_figure_changes_its_skin_and_freezes()
    {
        var stage = Made<Figure>("Stage");
        var arm = stage.GetInChildren<Image>()!;
        Assert.Equal("gold", arm.Sprite!.Name);
        (stage.Skin, stage.Skin) = ("Iron", "Silver");
        // No skin is called Silver, so the figure keeps Iron, the last one that exists.
        Assert.Equal(("iron", "Iron"), (arm.Sprite.Name, stage.Skin));
        _content.Game.Run(0.5f);
        stage.Paused = true;
        _content.Game.Run(1);
        // Half a second of digging gives 45 degrees, and the paused second adds nothing. The scale
        // is the smaller of 50 / 100 and 50 / 200, so the figure fits in both directions.
        Assert.Equal((0.25f, 45f), (arm.Transform.Parent!.Parent!.LocalScale.X, arm.Transform.LocalEuler.Z), new Near());
    }

    sealed class Near : IEqualityComparer<(float, float)>
    {
        /// <summary>
        /// The allowance grows with the second number: 0.04 near zero, but about 3.6 at 90 degrees,
        /// where one frame moves much further.
        /// </summary>
        public bool Equals((float, float) a, (float, float) b) =>
            Vector2.Distance(new(a.Item1, a.Item2), new(b.Item1, b.Item2)) < 0.04f * (1 + MathF.Abs(a.Item2));
        /// <summary>
        /// Near pairs must share a hash, and a constant is the simple way to keep that rule.
        /// </summary>
        public int GetHashCode((float, float) of) => 0;
    }
}
