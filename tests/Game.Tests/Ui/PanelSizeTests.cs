namespace Hollowmere.GameTests;

public sealed class PanelSizeTests
{
    [Fact]
    public void Large_texts_never_push_a_panel_out_of_the_window_that_has_stepped_aside_in_it()
    {
        using var content = new ContentFolder(("scenes/Page.xml", """
            <Scene><Canvas largestSize='1.03'>
              <Object id='Popup' at='fill'><Object at='center' size='830 720' pos='-430 0' with='ScaleToUiSize' /></Object>
            </Canvas></Scene>
            """));
        Scenes.Load("Page");
        Loop.Frame(0);
        Canvas.PlayerSize = 1.3f;
        var panel = RunningGame.FindAll<ScaleToUiSize>().Single().Object.Rect!;
        foreach (var window in new Int2[] { new(1920, 1080), new(1600, 900), new(1024, 768), new(2560, 1080) })
        {
            content.Game.Device.Size = window;
            for (int i = 0; i < 3; i++) Loop.Frame(0.02f);
            Assert.InRange(HudArea.BoundsOf(panel).Min.X, 0, window.X);
            Assert.Equal(window.X, HudArea.BoundsOf((UiRect)panel.Parent!).Width, 0.5f);
            Assert.Equal(window.Y, HudArea.BoundsOf((UiRect)panel.Parent!).Height, 0.5f);
        }
    }

    [Fact]
    public void A_speech_keeps_clear_of_the_button_that_it_names_in_a_window_that_becomes_lower()
    {
        using var game = new RunningGame(tutorial: true, player: "pupil");
        game.Device.Size = new(900, 900);
        game.Start();
        game.Play("tap \"Skip\"", "tap MaskedAreaButton", "see Choose the planks");
        game.Device.Size = new(1280, 720);
        game.Run(0.5f);
        var speech = RunningGame.Find<DialoguePopup>()!;
        var bubble = HudArea.BoundsOf(speech.GetInChildren<DialogueBubbleModule>()!.Object.Rect!);
        Assert.False(bubble.Overlaps(HudArea.BoundsOf(speech.Parameters.MaskedAreaTransform!)));
    }

    [Fact]
    public void A_panel_follows_its_rows_and_is_as_wide_as_their_cards()
    {
        using var content = new ContentFolder(("scenes/Page.xml", """
            <Scene><Canvas><Object at='center' size='1500 900' with='ShrinkToList' scrollRect='#List' minWidth='400'>
              <ScrollView id='List' at='fill' inset='50'><Clip id='Viewport' at='fill'>
                <Grid id='Content' at='fill top' size='* 0' cell='200 200' columns='5' SizeFitter.width='false' />
              </Clip></ScrollView>
            </Object></Canvas></Scene>
            """));
        content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        var panel = RunningGame.FindAll<ShrinkToList>().Single().Object.Rect!;
        var cards = RunningGame.FindAll<Grid>().Single().Transform;
        for (int i = 0; i < 8; i++) _ = new SceneObject("Card", cards);
        for (int i = 0; i < 4; i++) Loop.Frame(0.1f);
        Assert.Equal(new(1100, 500), panel.Size);
        for (int i = 0; i < 4; i++) EngineObject.Destroy(cards[i].Object);
        var heights = new List<float>();
        for (int i = 0; i < 6; i++)
        {
            Loop.Frame(0.05f);
            heights.Add(panel.Size.Y);
        }
        Assert.Equal(heights.OrderDescending(), heights);
        Assert.InRange(heights.Distinct().Count(), 4, 6);
        Assert.Equal(new(900, 300), panel.Size);
    }
}
