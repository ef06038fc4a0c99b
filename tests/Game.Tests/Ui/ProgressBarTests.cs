using Corvane.Common.UxLibrary;

namespace Hollowmere.GameTests;

public sealed class ProgressBarTests
{
    [Fact]
    public void The_number_counts_with_the_bar_which_completes_its_round_before_the_next()
    {
        using var content = new ContentFolder(("scenes/Page.xml", """
            <Scene><Canvas><Slider with="ProgressBarFillAmountComponent MotionGraph" rivuController="#."><Text id="ProgressText" />
              <on event="OnChange" raise="OnControlFullProgress"><tween value="$animObjectiveProgressBar" time="0.5" /></on>
            </Slider></Canvas></Scene>
            """));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        var bar = RunningGame.Find<ProgressBarFillAmountComponent>()!;
        int full = 0;
        bar.OnFullProgress = () => full++;
        string After(float time)
        {
            Loop.Frame(time);
            return RunningGame.Find<Text>()!.Value;
        }

        bar.SetProgress(2, 10);
        Assert.Equal("2/10", After(0.1f));
        bar.SetProgress(6, 10);
        Assert.Equal(["4/10", "6/10"], [After(0.25f), After(0.3f)]);
        bar.SetOverflowPreAnimation(10).SetProgress(5, 20);
        Assert.Equal(["8/10", "0/20"], [After(0.25f), After(0.25f)]);
        Assert.Equal(["3/20", "5/20"], [After(0.3f), After(0.3f)]);
        Assert.Equal(1, full);
        bar.SetProgress(25, 20);
        Assert.Equal(("20/20", 2), (After(0.6f), full));
    }
}
