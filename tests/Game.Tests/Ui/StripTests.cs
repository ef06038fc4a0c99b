/*
 * Checks where scrolling strips, rows and pages come to rest. Page builds a scene around a piece
 * of markup and returns the content folder, which the test must keep until it ends; Run then plays
 * frames of a sixtieth of a second so that movement can settle. The tests compare the content's
 * anchored position, which becomes more negative as the content moves left, with positions worked
 * out from the unit widths.
 */
namespace Hollowmere.GameTests;

public sealed class StripTests
{
    /// <summary>
    /// The strip holds nine units but shows a cycle of three, so index 7 means unit 7 - 2 * 3 = 1.
    /// </summary>
    [Theory]
    [InlineData(7, 1)]
    [InlineData(2, 2)]
    [InlineData(0, 0)]
    public void The_roulette_stops_beside_the_unit_that_it_is_told_and_eases_onto_it(int index, int unit)
    {
        using var content = Page("<RouletteInfiniteScrollBehaviour size='700 200' unitWidth='350' unitCount='9' infiniteScrollSpeed='3000'><Object id='Content' at='left' size='3150 200' /></RouletteInfiniteScrollBehaviour>");
        var strip = RunningGame.Find<RouletteInfiniteScrollBehaviour>()!;
        var units = (UiRect)strip.Transform[0];
        var rested = new List<int>();
        strip.OnSnapPositionChanged += rested.Add;
        Run(2);
        // Drops what was reported while the strip first settled, so that the list holds reports
        // from the spin onwards.
        rested.Clear();
        strip.InvalidateCallbackState();
        strip.StartInfiniteScrolling();
        Run(3);
        Assert.Empty(rested);
        int stops = 0;
        strip.StopInfiniteScrollingAtTargetIndex(index, () => stops++);
        // Leaves the loop on the frame of the callback, because the strip must still be off its
        // unit then; 600 frames, or ten seconds, is the limit.
        for (int i = 0; i < 600 && stops == 0; i++) Loop.Frame(1 / 60f);
        // Distance from the nearest copy of the unit, as copies lie 3 * 350 = 1050 apart. At
        // -1300, unit 1 is |-1300 + 350 + 1050| = 100 away, within the 52.5 to 175 allowed.
        float beside = MathF.Abs(MathF.IEEERemainder(units.AnchoredPosition.X + 350 * unit, 1050));
        Assert.InRange(beside, 0.15f * 350, 0.5f * 350);
        Run(3);
        Assert.Equal(1, stops);
        Assert.Equal([unit], rested);
        Assert.Equal(0, MathF.IEEERemainder(units.AnchoredPosition.X + 350 * unit, 1050), 1f);
        // Whatever the unit, the strip must end on the middle one of its three copies, for example
        // at -1400 for unit 1.
        Assert.InRange(units.AnchoredPosition.X, -2100, -1050);
    }

    [Fact]
    public void A_strip_that_is_flung_past_its_end_rests_on_the_last_unit()
    {
        using var content = Page("<SnapScrollHorizontalBehaviour at='left bottom' size='700 200' unitWidth='100' unitCount='5' Image.target='true'><Object id='Content' at='left' size='500 200' /></SnapScrollHorizontalBehaviour>");
        var strip = RunningGame.Find<SnapScrollHorizontalBehaviour>()!;
        int chosen = -1;
        strip.OnSnapPositionChanged += unit => chosen = unit;
        strip.ScrollToTargetIndex(2);
        Run(3);
        Assert.Equal(2, chosen);
        content.Game.Play("drag SnapScrollHorizontalBehaviour -400 0");
        Run(5);
        Assert.Equal(4, chosen);
        // Units rest in the middle of the strip: the middle is at 350 and the centre of unit 4 at
        // 4.5 * 100 = 450.
        Assert.Equal(350 - 450, ((UiRect)strip.Transform[0]).AnchoredPosition.X, 1f);
    }

    [Fact]
    public void A_row_rests_where_a_card_begins_whatever_has_moved_it()
    {
        using var content = Page("""
            <ScrollView id='List' at='left bottom' size='700 200' horizontal='true' vertical='false' with='SnapToScroll'><Clip id='Viewport' at='fill' Image.color='#FFFFFF'>
              <Row id='Content' at='left fill' size='0 *' gap='10' SizeFitter.height='false'>
                <Object size='240 200' /><Object size='340 200' /><Object size='240 200' /><Object size='240 200' /><Object size='240 200' />
              </Row>
            </Clip></ScrollView>
            """);
        var (view, snap) = (RunningGame.Find<ScrollView>()!, RunningGame.Find<SnapToScroll>()!);
        float At() => MathF.Round(-view.Content.AnchoredPosition.X);
        float After(string steps)
        {
            content.Game.Play(steps);
            Run(2);
            return At();
        }

        // Cards begin at 0, 250, 600, 850 and 1100, each start being the previous one plus its
        // width and the gap of 10. The content is 1340 wide in a view of 700, so the last two
        // starts lie beyond the end at 640.
        Assert.Equal(250, After("drag List -200 0"));
        Assert.Equal(0, After("scroll List -1"));
        Assert.Equal([250, 600], [After("scroll List 1"), After("scroll List 1")]);
        Assert.Equal([640, 600], [After("scroll List 1"), After("scroll List -1")]);   // the content ends at 640
        // 0.35 of the 640 that can be scrolled is 224, and the nearest start is 250.
        view.HorizontalPosition = 0.35f;
        Run(2);
        Assert.Equal(250, At());
        snap.SetTargetIndex(4);
        Run(2);
        Assert.Equal(640, At());
    }

    /// <summary>
    /// Five pages of 200 fit the content. -350 is 1.75 pages in and gives 2, the tie at half a page
    /// gives 0, and -1200 lies beyond the end and gives the last page.
    /// </summary>
    [Theory]
    [InlineData(-350, 2)]
    [InlineData(-100, 0)]
    [InlineData(-1200, 4)]
    public void The_page_in_front_is_the_nearest_one(float place, int page)
    {
        using var content = Page("<ScrollView size='200 200' horizontal='true' with='PanelChangeEventDispatcher'><Object id='Viewport' at='fill'><Object id='Content' at='left fill' size='1000 *' /></Object></ScrollView>");
        var pages = RunningGame.Find<PanelChangeEventDispatcher>()!;
        pages.MainScrollRect.Content.AnchoredPosition = new(place, 0);
        Assert.Equal(page, pages.ActivePanel);
    }

    static ContentFolder Page(string strip)
    {
        var content = new ContentFolder(("scenes/Page.xml", $"<Scene><Canvas>{strip}</Canvas></Scene>"));
        content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        return content;
    }

    static void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++) Loop.Frame(1 / 60f);
    }
}
