namespace Engine.Tests.Ui;

public sealed class DrawingTests
{
    [Fact]
    public void What_a_clip_hides_costs_nothing_and_what_it_cuts_ends_at_its_edge()
    {
        using var page = new Page("""
            <Clip id='Clip' at='left bottom' size='100 100'>
              <Image id='Half' at='left bottom' size='200 40' pos='50 0' color='#FF0000' /><Image at='left bottom' size='50 50' pos='400 0' />
            </Clip>
            """);
        var quad = page.Picture.Vertices;
        Assert.Equal(4, quad.Count);
        Assert.Equal((49, 100), (quad.Min(v => v.Position.X), MathF.Round(quad.Max(v => v.Position.X), 3)));
        page.Rect("Half").LocalEuler = new(0, 0, 45);
        page.Frames(1);
        Assert.All(page.Picture.Vertices, v => Assert.InRange(v.Position.X, -0.01f, 100.01f));
    }

    [Fact]
    public void Groups_fade_what_is_below_them_and_canvases_are_drawn_by_their_order()
    {
        using var page = new Page("""
            <Canvas id='Front' at='fill' ownOrder='true' order='5'><Image size='10 10' color='#0000FF' /></Canvas>
            <CanvasGroup alpha='0.5' at='fill'><Image size='10 10' color='#FF0000' /></CanvasGroup>
            """);
        Assert.Equal([new Color32(255, 0, 0, 128), new Color32(0, 0, 255)], page.Picture.Vertices.Select(v => v.Color).Distinct());
    }

    [Fact]
    public void A_popup_is_one_draw_call_and_leaves_no_garbage_while_it_stands_still()
    {
        using var game = Headless.Start(Page.Shipped);
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        Scenes.Load("DemoScene");
        Settle(game);
        Assert.Empty(problems);
        var picture = game.Device.Interface!;
        Assert.Single(picture.Draws);
        Assert.InRange(picture.Vertices.Count / 4, 300, 1500);

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 300; i++) Loop.Frame(1 / 60f);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Every_shared_template_can_be_shown()
    {
        using var game = Headless.Start(Page.Shipped);
        var problems = new List<string>();
        Host.Problem = (text, _) => problems.Add(text);
        Scenes.Load("DemoScene");
        game.Run(seconds: 0.1f);
        var canvas = Scenes.Active.Roots[0].Transform;
        var templates = Assets.Folder<SceneObject>("ui/shared");
        Assert.NotEmpty(templates);
        foreach (var template in templates) EngineObject.Clone(template, canvas);
        game.Run(seconds: 0.1f);
        Assert.Empty(problems);
    }

    /// <summary>Signs are read on worker threads.</summary>
    static void Settle(HeadlessGame game)
    {
        for (int before = -1; before != game.Device.Interface?.Version;)
        {
            before = game.Device.Interface?.Version ?? 0;
            Thread.Sleep(10);
            game.Run(seconds: 0.5f);
        }
    }
}
