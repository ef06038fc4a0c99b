namespace Hollowmere.GameTests;

/// <summary>Tests the templates of which every popup is made.</summary>
[Collection("alone")]
public sealed class SharedTemplateTests
{
    [Fact]
    public void A_popup_is_one_draw_call_and_leaves_no_garbage_while_it_stands_still()
    {
        using var game = Headless.Start(RunningGame.Content);
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        Scenes.Load("DemoScene");
        Settle(game);
        Assert.Empty(problems);
        var picture = game.Device.Interface!;
        Assert.Single(picture.Draws);
        Assert.InRange(picture.Vertices.Count / 4, 300, 1500);

        Assert.Equal(0, Garbage.Of(() => game.Run(seconds: 5)));
    }

    [Fact]
    public void The_pages_that_show_all_shared_parts_have_no_fault()
    {
        using var game = Headless.Start(RunningGame.Content);
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        Scenes.Load("DemoScene");
        game.Run(seconds: 0.1f);
        var canvas = Scenes.Active.Roots[0].Transform;
        var templates = Assets.Folder<SceneObject>("ui/Demo");
        Assert.NotEmpty(templates);
        foreach (var template in templates) EngineObject.Clone(template, canvas);
        game.Run(seconds: 0.1f);
        Assert.Empty(problems);
    }

    /// <summary>Waits until all is painted: SVG files are read on worker threads, and pictures are painted over several frames.</summary>
    static void Settle(HeadlessGame game)
    {
        do game.Run(seconds: 0.5f);
        while (!Canvas.AllPainted);
    }
}
