/*
 * Drives a small shop scene with scripts of text steps, as a player would with finger, keyboard
 * and wheel, and checks what was hit or why a step failed. The constructor loads the scene, and
 * each test plays steps against it, beginning with an "until" step that waits for an object to
 * appear. Counter components count the clicks of their buttons, which shows which object a tap
 * really reached. Restless and Shy make tapping harder by moving or by being covered.
 */
namespace Engine.Tests;

public sealed class PlayScriptTests : IDisposable
{
    /// <summary>
    /// Each object serves a case: Sell is disabled, Far lies off the screen, the two Cards share a
    /// name, and the label of Buy holds markup that a search by text must look through. Curtain is
    /// the third child of the canvas, and tests reach it by that index.
    /// </summary>
    readonly ContentFolder _content = new ContentFolder(("scenes/Shop.xml", """
        <Scene>
          <Canvas>
            <Object id="Shop" at="fill">
              <Counter id="Buy" at="left bottom" size="200 80" with="Button Image"><Text id="Label" at="fill" value="&lt;b&gt;Buy&lt;/b&gt; it" /></Counter>
              <Counter id="Sell" at="right bottom" size="200 80" with="Button Image" interactable="false"><Text id="Label" at="fill" value="Sell it" /></Counter>
              <Counter id="Far" at="right top" inset="-300 0" size="200 80" with="Button Image" />
              <Object id="Row" at="middle" size="900 80">
                <Counter id="Card" at="left" size="200 80" with="Button Image" /><Counter id="Card" at="center" size="200 80" with="Button Image" />
              </Object>
              <TextField id="Name" at="top" size="400 60" with="Image"><Text id="Text" at="fill" /></TextField>
            </Object>
            <Text id="Advice" at="center bottom" size="400 60" value="Buy it while it is cheap" />
            <Image id="Curtain" at="fill" active="false" />
          </Canvas>
        </Scene>
        """)).WithFont();

    /// <summary>
    /// The test framework makes a new instance for each test, so the scene is fresh and the counts
    /// begin at zero. The field above is set before this runs, so the content is there to load.
    /// </summary>
    public PlayScriptTests() => Scenes.Load("Shop");
    public void Dispose() => _content.Dispose();

    [Fact]
    public void A_script_taps_by_name_path_text_and_number()
    {
        // Buy is tapped by name and then by its text, ignoring case and the bold tags, hence 2.
        // Card[2] counts from one and means the second Card.
        _content.Game.Play("until Shop", "tap Buy", "tap \"buy it\"", "tap Shop/Row/Card[2]", "see Sell it", "gone Curtain");
        Assert.Empty(_content.Problems);
        var all = Scenes.FindAll<Counter>();
        Assert.Equal(["Buy 2", "Sell 0", "Far 0", "Card 0", "Card 1"], all.Select(one => $"{one.Name} {one.Count}"));
    }

    [Fact]
    public void A_script_types_drags_and_turns_the_wheel()
    {
        _content.Write("scenes/List.xml", """
            <Scene><Canvas><ScrollView at="center" size="300 300" with="Image" viewport="#." content="#Content">
              <Object id="Content" at="fill top" size="* 900"><Text id="Far" at="bottom" size="200 40" value="The end" /></Object>
            </ScrollView></Canvas></Scene>
            """);
        // Control+A selects what was typed, so "Bo" replaces "Ann é" instead of following it.
        _content.Game.Play("until Name", "tap Name", "type Ann é", "see Ann é", "key Control+A", "type Bo", "see Bo", "gone \"Ann é\"");
        Scenes.Load("List");
        _content.Game.Play("until ScrollView", "drag ScrollView 0 80");
        float dragged = _content.Game.Find<ScrollView>()!.Content.AnchoredPosition.Y;
        Assert.InRange(dragged, 100, 125);                               // 80 pixels are 120 units, the first few decide that it is a drag
        _content.Game.Play("scroll ScrollView 2");
        Assert.True(_content.Game.Find<ScrollView>()!.Content.AnchoredPosition.Y > dragged + 100);
        // Unlike "drag", "pull" keeps the pointer down, and the drag lasts through other steps
        // until "drop".
        _content.Game.Play("pull ScrollView 0 -80", "key F1", "wait 0.2");
        Assert.True(Pointer.Event.Dragging);
        _content.Game.Play("drop");
        Assert.False(Pointer.Event.Dragging);
    }

    /// <summary>
    /// The message gives the number of the failing step; "until Buy" is the first, so these cases
    /// all fail at script(2).
    /// </summary>
    [Theory]
    [InlineData("tap Sell", "script(2): tap Sell: Canvas/Shop/Sell: it is disabled.")]
    [InlineData("tap Far", "script(2): tap Far: Canvas/Shop/Far: it is off the screen.")]
    [InlineData("tap \"while it\"", "script(2): tap \"while it\": no text \"while it\" answers a click.")]
    [InlineData("tap Buuy", "script(2): tap Buuy: nothing on the screen is called 'Buuy'. Did you mean 'Buy'?")]
    [InlineData("see Buy in", "script(2): see Buy in: no text \"Buy in\" is shown. Did you mean 'Buy it'?")]
    [InlineData("tip Buy", "script(2): tip Buy: there is no such step. Did you mean 'tap'?")]
    [InlineData("clock 2h", "script(2): clock 2h: no server with a clock for tests runs here.")]
    public void A_step_that_fails_says_why(string step, string problem)
    {
        var failure = Assert.Throws<InvalidOperationException>(() => _content.Game.Play("until Buy", step));
        Assert.Equal(problem, failure.Message);
    }

    [Fact]
    public void A_tap_on_something_covered_names_what_is_in_the_way()
    {
        _content.Game.Play("until Buy");
        _content.Game.Find<Canvas>()!.Transform[2].Object.Active = true;
        // A direct Tap is a script of one step, so the message says script(1).
        var failure = Assert.Throws<InvalidOperationException>(() => _content.Game.Tap("Buy"));
        Assert.Equal("script(1): tap Buy: Canvas/Shop/Buy: Canvas/Curtain covers it.", failure.Message);
    }

    [Fact]
    public void A_tap_chooses_the_object_that_can_be_clicked_at_the_moment()
    {
        _content.Game.Play("until Buy");
        var last = Scenes.FindAll<Counter>().Last();
        // Only the second Card may be clicked now. A tap on the shared name must pass over the
        // first Card, which it would otherwise choose.
        Pointer.Only = last.Object;
        _content.Game.Tap("Card");
        Assert.Equal(1, last.Count);
    }

    [Fact]
    public void A_tap_reaches_what_runs_and_comes_again_when_its_target_is_covered_under_the_finger()
    {
        _content.Game.Play("until Buy");
        var all = Scenes.FindAll<Counter>();
        all[0].Object.Add<Restless>();
        // Index 3 is the first Card, the one that "tap Card" picks.
        all[3].Object.Add<Shy>().Curtain = _content.Game.Find<Canvas>()!.Transform[2].Object;
        _content.Game.Play("tap Buy", "tap Card");
        // Shy's first press is spoiled by the curtain and gives no click; the repeated tap gives
        // exactly one.
        Assert.Equal((1, 1), (all[0].Count, all[3].Count));
    }

    /// <summary>Moves in each frame.</summary>
    sealed class Restless : Behaviour
    {
        /// <summary>
        /// The position goes through 0, 250 and 500. The button is 200 wide, so no two places
        /// overlap and a point taken from an earlier frame misses it.
        /// </summary>
        protected override void EveryFrame() => Object.Rect!.AnchoredPosition = new(Clock.Frame % 3 * 250, 0);
    }

    /// <summary>An object that the curtain covers for a moment when the object is pressed for the first time.</summary>
    sealed class Shy : Behaviour, IPointerDown
    {
        /// <summary>
        /// Keeps the second press from raising the curtain again, or the repeated tap could not
        /// succeed.
        /// </summary>
        bool _touched;

        public SceneObject Curtain { get; set; } = null!;

        public void OnPointerDown(PointerEvent e)
        {
            if (_touched) return;
            (_touched, Curtain.Active) = (true, true);
            // The curtain comes down again after ten frames, so the tap has to wait before it
            // tries once more.
            Run(Return());
        }

        IEnumerator<Wait> Return()
        {
            for (int i = 0; i < 10; i++) yield return Wait.Frame;
            Curtain.Active = false;
        }
    }

    sealed class Counter : Behaviour
    {
        public int Count { get; private set; }

        /// <summary>
        /// Needs a Button on the same object, which the scene adds through with="Button Image".
        /// </summary>
        protected override void WhenCreated() => Get<Button>()!.Clicked.Add(() => Count++);
    }
}
