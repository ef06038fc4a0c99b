/*
 * Checks where LayoutAnimator and LayoutAnimatorPooled place their views, and when. The
 * constructor loads a small page and keeps its column's rectangle, in which the tests build their
 * lists. A test changes a list, lets time pass with Run and compares the text from Shown. xUnit
 * makes a new instance for each test, so each begins with a freshly loaded page.
 */
using Corvane.Common.Utils.LayoutAnimator;

namespace Hollowmere.GameTests;

public sealed class LayoutAnimatorTests : IDisposable
{
    /// <summary>
    /// The window is 400 high and a letter 100, so four whole letters fill it.
    /// </summary>
    const string Page = """
        <Scene><Canvas><Window at='left top' size='300 400'><ScrollView id='List' at='fill'><Clip id='Viewport' at='fill'>
          <Column id='Content' at='fill top' size='* 0' stretch='true' SizeFitter.width='false' />
        </Clip></ScrollView></Window></Canvas></Scene>
        """;

    /// <summary>
    /// Both fades take 0.2 seconds: a check after 0.1 falls into the middle of one, while a second
    /// is enough for everything to come to rest.
    /// </summary>
    readonly ContentFolder _content = new(
        ("scenes/Page.xml", Page),
        ("ui/Letter.xml", """
            <Letter size='* 100' with='RivuLayoutAnimator MotionGraph' rivu='#.'>
              <on event='FadeIn' raise='OnCompleted'><tween alpha='0..1' time='0.2' /></on>
              <on event='FadeOut' raise='OnCompleted'><tween alpha='0' time='0.2' /></on>
              <on event='Reset' raise='OnCompleted'><set alpha='1' /></on>
            </Letter>
            """));
    readonly UiRect _column;

    public LayoutAnimatorTests()
    {
        _content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        // One frame without any time passing, before problems are checked and the column is looked
        // up.
        Loop.Frame(0);
        Assert.Empty(_content.Problems);
        _column = RunningGame.Find<Column>()!.Object.Rect!;
    }

    public void Dispose() => _content.Dispose();

    [Fact]
    public void A_removed_view_disappears_in_its_place_and_then_the_others_move_up()
    {
        var list = new LayoutAnimatorPooled<Letter, string>(_column, Assets.Load<Letter>("Letter"));
        Assert.True(list.IsEmpty());
        list.SetInstances(["A", "B", "C"], playFadeInAnimation: false);
        Assert.False(list.IsEmpty());
        Run(0.1f);
        Assert.Equal("A0 B100 C200", Shown());
        list.SetInstances(["C", "A", "D"]);
        Run(0.1f);
        Assert.Equal("A0 B100 C200 D200", Shown());                      // A and C only move after B has disappeared and D has appeared
        Run(1);
        // The text is sorted by letter, not by place: the order in the column is C, A, D.
        Assert.Equal("A100 C0 D200", Shown());
        list.RemoveInstance("A");
        list.AddInstance("E");
        Run(1);
        Assert.Equal("C0 D100 E200", Shown());
        // A, B, C and D needed four views at once while B faded out; E takes over one that was
        // freed.
        Assert.Equal(4, list.VisualParent.Count);                        // views are used again
        list.RemoveAllInstances();
        Run(0.1f);
        Assert.True(list.IsEmpty());
    }

    [Fact]
    public void Only_what_is_in_sight_has_a_view()
    {
        var list = new LayoutAnimatorPooled<Letter, string>(_column, Assets.Load<Letter>("Letter"));
        list.SetInstances(Enumerable.Range(0, 26).Select(static i => $"{(char)('A' + i)}"));
        Run(1);
        // E starts exactly at the lower edge and still has a view.
        Assert.Equal("A0 B100 C200 D300 E400", Shown());
        _column.AnchoredPosition = new(0, 1030);
        Run(1);
        // Scrolled by 1030, K, which starts at 1000, begins 30 above the edge. J ends at 1000 and
        // is out of sight, and P would start at 470, below the window.
        Assert.Equal("K-30 L70 M170 N270 O370", Shown());
    }

    [Fact]
    public void Two_kinds_of_views_share_a_layout()
    {
        LayoutAnimator<Letter, string> gifts = new(_column, Assets.Load<Letter>("Letter")), jobs = new(_column, gifts.Prefab);
        gifts.SetInstances(["A", "B"]);
        jobs.SetInstances(["C", "D"]);
        Run(0.05f);
        Assert.Equal("A0 B100 C200 D300", Shown());                      // new views appear at their places and don't slide there
        gifts.RemoveInstance("A");
        Run(1);
        Assert.Equal("B0 C100 D200", Shown());
        gifts.SetInstances(["B", "A"]);
        jobs.SetInstances(["D"]);
        Run(1);
        // The gifts still stand before the jobs' D, and among them B now comes first.
        Assert.Equal("A100 B0 D200", Shown());
        Assert.Equal(2, gifts.VisualParent.Count);                       // each item has kept its view
        gifts.RemoveAllInstances();
        // No frame has run since the removal: the gifts are gone at once, while D has not moved
        // yet.
        Assert.Equal("D200", Shown());
        jobs.SetInstances(["E", "D"]);
        Run(0.05f);
        // D is left out of the check, since it may still be moving from 200 to 100.
        Assert.EndsWith("E0", Shown());                                  // nor does one that comes before the others
    }

    static void Run(float seconds)
    {
        // Small steps let the animations pass through their middle; 0.1 seconds gives six frames.
        for (int i = 0; i < seconds * 60; i++) Loop.Frame(1 / 60f);
    }

    /// <summary>The letters that are seen, each with its distance from the upper edge.</summary>
    static string Shown()
    {
        var window = RunningGame.Find<Clip>()!.Object.Rect!;
        // Dividing by the window's scale turns world distances back into the units of the page, so
        // the expected numbers don't depend on how the canvas is scaled to the device.
        return string.Join(' ', RunningGame.FindAll<Letter>().OrderBy(static letter => letter.Text)
            .Select(letter => $"{letter.Text}{MathF.Round((TopOf(window) - TopOf(letter.Object.Rect!)) / window.WorldScale.X)}"));
    }

    static float TopOf(UiRect rect) => rect.ToWorld(new(rect.Rect.Max, 0)).Y;
}

/// <summary>
/// The smallest view the animators can fill: Init keeps the string, and Shown reads it back to tell
/// the letters apart.
/// </summary>
public sealed class Letter : Behaviour, ILayoutElementInitiator<string>
{
    public string Text { get; private set; } = "";

    public void Init(string jobData) => Text = jobData;
}
