namespace Hollowmere.GameTests;

public sealed class MotionStepTests
{
    [Fact]
    public void Things_fly_on_a_bow_and_numbers_count()
    {
        using var content = new ContentFolder(("scenes/Page.xml", """
            <Scene><Canvas><Object id="Thing" with="MotionGraph"><Text id="Amount" />
              <on event="Fly"><curve to="$place" turn="90" power="100" time="1" /><count of="Amount" from="10" to="30" time="1" /></on>
            </Object></Canvas></Scene>
            """));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        var graph = RunningGame.Find<MotionGraph>()!;
        graph.Vars["place"] = new Vector2(200, 0);
        graph.Send("Fly");
        Loop.Frame(0.5f);
        var thing = graph.Object.Rect!;
        Assert.Equal(
            (50, 50, "20"),
            (MathF.Round(thing.AnchoredPosition.X), MathF.Round(thing.AnchoredPosition.Y), RunningGame.Find<Text>()!.Value));
        Loop.Frame(0.6f);
        Assert.Equal((new Vector2(200, 0), "30"), (thing.AnchoredPosition, RunningGame.Find<Text>()!.Value));
    }
}
