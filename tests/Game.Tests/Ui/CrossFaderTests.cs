namespace Hollowmere.GameTests;

public sealed class CrossFaderTests
{
    /// <summary>
    /// The turntable removes its pieces when a motion ends. If they were missing for a single frame, the picture would flash.
    /// </summary>
    [Fact]
    public void What_was_shown_last_is_seen_in_the_very_frame_each_time()
    {
        using var content = new ContentFolder(("scenes/Page.xml",
            "<Scene><Canvas><Image id='Shown' with='CanvasGroup' size='100 100' /><CrossFader at='fill' /></Canvas></Scene>"));
        Scenes.Load("Page");
        content.Game.Run(seconds: 0.1f);
        var (look, group) = (RunningGame.Find<CrossFader>()!, RunningGame.Find<CanvasGroup>()!);
        for (int i = 0; i < 2; i++)
        {
            bool isTaken = false;
            Tween.Value(0, 1, 0.01f, static _ => { }).Done(() =>
            {
                look.Take(group);
                isTaken = true;
            });
            while (!isTaken) Loop.Frame(0.02f);
            Assert.Equal(1, look.Get<CanvasGroup>()!.Alpha);
            content.Game.Run(seconds: 0.5f);
            Assert.Equal(0, look.Get<CanvasGroup>()!.Alpha);
        }
        Assert.Empty(content.Problems);
    }

    [Fact]
    public void In_a_column_it_lies_on_its_group_and_takes_no_room()
    {
        using var content = new ContentFolder(("scenes/Page.xml",
            "<Scene><Canvas><Column size='100 300' gap='20'><Image size='100 50' /><Image id='Shown' with='CanvasGroup' size='100 80' /></Column></Canvas></Scene>"));
        Scenes.Load("Page");
        content.Game.Run(seconds: 0.1f);
        var group = RunningGame.Find<CanvasGroup>()!;
        var place = group.Transform.Position;
        group.FadeOver();
        content.Game.Run(seconds: 0.05f);
        Assert.Equal(place, group.Transform.Position);
        Assert.Equal(place, RunningGame.Find<CrossFader>()!.Transform.Position);
    }
}
