using Utils.Layout.Animators;

namespace Hollowmere.GameTests;

public sealed class MotionStepTests
{
    [Theory]
    [InlineData("$place", 65, 200)]
    [InlineData("100 0..$place", 125, 200)]
    [InlineData("+$place", 70, 220)]
    public void Things_fly_on_a_bow(string to, float half, float end)
    {
        using var content = new ContentFolder(("scenes/Page.xml", $"""
            <Scene><Canvas><Object id="Thing" with="MotionGraph">
              <on event="Fly"><curve to="{to}" turn="90" power="100" time="1" /></on>
            </Object></Canvas></Scene>
            """));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        var graph = RunningGame.Find<MotionGraph>()!;
        graph.Vars["place"] = new Vector2(200, 0);
        var thing = graph.Object.Rect!;
        thing.AnchoredPosition = new(20, 0);
        graph.Send("Fly");
        Loop.Frame(0.5f);
        Assert.Equal((half, 50), (MathF.Round(thing.AnchoredPosition.X), MathF.Round(thing.AnchoredPosition.Y)));
        Loop.Frame(0.6f);
        Assert.Equal(new Vector2(end, 0), thing.AnchoredPosition);
    }

    [Fact]
    public void The_entries_of_a_list_come_one_after_another_and_none_leaves_half_seen()
    {
        using var content = new ContentFolder(("scenes/Page.xml", """
            <Scene><Canvas><Object id="Rows"><Object /><Object /><Object /></Object>
              <ListAnimatorBehaviour with="MotionGraph" rivu="#.">
                <items transform="#Rows" retargetToChildren="true" />
                <on event="FadeIn" raise="OnFadedIn">
                  <each when="$retarget_to_children" stagger="0.02"><tween alpha="0..1" time="0.04" /></each>
                  <tween when="1 - $retarget_to_children" alpha="0..1" time="9" />
                </on>
                <on event="FadeOut" raise="OnFadedOut"><set alpha="0" /></on>
                <on event="Reset"><set alpha="1" /></on>
              </ListAnimatorBehaviour>
            </Canvas></Scene>
            """));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        var animator = RunningGame.Find<ListAnimatorBehaviour>()!;
        animator.FadeIn();
        Loop.Frame(0.05f);
        var rows = RunningGame.FindAll<CanvasGroup>();
        Assert.Equal([1, 0.75f, 0.25f], rows.Select(static row => MathF.Round(row.Alpha, 2)));
        rows[2].Transform.SetParent(null);                                // as when the row returns to its pool
        animator.Object.Active = false;
        Assert.All(rows, static row => Assert.Equal(1, row.Alpha));
    }
}
