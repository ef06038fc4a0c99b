/*
 * Tests how XML templates become objects: finding components by name, filling their fields,
 * nesting and varying templates, cloning, and naming mistakes with their place. Each test writes
 * its own files into a temporary content folder, loads one and inspects the objects or the list of
 * problems. The small components at the end exist only to be filled; their field types,
 * nullability and names decide what the reader looks for and what it reports as missing.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ReaderTests
{
    /// <summary>
    /// What is exposed can be reached from outside the template: "gap" on the root goes to the
    /// Shelf within. The slot marks Content as the place for children written inside a use of the
    /// template.
    /// </summary>
    const string List = """
        <Roll>
          <expose Viewport="#Viewport" Content="#Content" Roll="#." gap="#Content.gap" />
          <Object id="Viewport" at="fill">
            <Shelf id="Content" at="fill top" size="* 40" gap="3" slot="true" />
          </Object>
        </Roll>
        """;

    [Fact]
    public void A_variant_of_a_template_keeps_its_slot_and_what_it_exposes()
    {
        using var content = new ContentFolder(
            ("ui/JobList.xml", List), ("ui/WideList.xml", "<JobList gap='30' />"),
            ("ui/Page.xml", "<Object><WideList /><WideList gap='7'><Label id='Row' /></WideList></Object>"));
        var shelves = new List<Shelf>();
        Assets.Load<SceneObject>("Page").GetAllInChildren(shelves, inactive: true);

        Assert.Empty(content.Problems);
        // The first use takes the 30 of WideList, the second overrides it with 7; neither keeps
        // the 3 of the innermost template.
        Assert.Equal([30, 7], shelves.Select(shelf => shelf.Gap));
        // Row passes through two templates and still lands in the slot.
        Assert.Equal("Row", shelves[1].Transform[0].Name);
    }

    [Fact]
    public void A_popup_wires_itself_to_its_own_objects_and_to_those_that_a_template_exposes()
    {
        // JobList lies in a subfolder, yet is used by its bare name. The two Signs make a search
        // by name ambiguous, which from="#Left" settles for the keeper.
        using var content = new ContentFolder(
            ("ui/shared/JobList.xml", List), ("ui/Card.xml", "<Card title='small' />"), ("ui/Popup.xml", """
            <Popup at="fill" closeButtons="#Close #Panel/Later" notify="#Bell.Flash" limit="5">
              <shelfKeeper tolerance="80" from="#Left" />
              <Object id="Panel" size="1728 960">
                <Label id="Close" /><Label id="Later" />
                <Flasher id="Bell" />
              </Object>
              <Object id="Left"><Label id="Sign" /></Object>
              <Object id="Right"><Label id="Sign" /></Object>
              <JobList at="fill" inset="0 76 0 0" gap="14"><Label id="Row" /></JobList>
            </Popup>
            """));
        var popup = Assets.Load<Popup>("Popup");
        Assert.Empty(content.Problems);

        Assert.Equal(["Close", "Later"], popup.CloseButtons.Select(button => button.Name));
        // The popup writes no content attribute, so the field is filled by its name, with the
        // object that JobList exposes as Content.
        Assert.Equal("Content", popup.Content.Name);
        Assert.Equal(14, popup.Content.Get<Shelf>()!.Gap);
        Assert.Equal("Row", popup.Content.Transform[0].Name);
        // The prefab is the loaded template itself and not a copy of it.
        Assert.Same(Assets.Load<Card>("Card"), popup.CardPrefab);
        Assert.Equal((80, "Left"), (popup.Keeper!.Tolerance, popup.Keeper.Sign.Transform.Parent!.Name));
        // A nullable field with no match stays null and is no problem.
        Assert.Null(popup.Extra);
        // The shelfKeeper is a component and no child, so index 3 is the JobList. Its inset of 76
        // at one edge makes it 76 lower than its parent.
        Assert.Equal(new Vector2(0, -76), popup.Transform[3].Object.Rect!.SizeDelta);
    }

    [Fact]
    public void A_copy_points_to_its_own_parts_and_shares_what_lies_outside()
    {
        using var content = new ContentFolder(("ui/Card.xml", "<Card />"), ("ui/Popup.xml", """
            <Popup notify="#Panel.Flash"><Flasher id="Panel" /><Shelf id="Content" /><mark place="1 2" of="#Panel" /><mark place="3 4" /></Popup>
            """));
        var template = Assets.Load<Popup>("Popup");
        var copy = EngineObject.Clone(template);
        copy.Notify.Raise(7);
        // The signal of the copy was bound anew to the copy's own Flasher; had it kept the old
        // target, the template would have seen the 7.
        Assert.Equal((0, 7), (template.Transform[0].Get<Flasher>()!.Seen, copy.Transform[0].Get<Flasher>()!.Seen));
        Assert.Same(copy.Transform[1].Object, copy.Content);
        Assert.Same(template.CardPrefab, copy.CardPrefab);
        // References inside the structs of a list are redirected too, which needs a list of its
        // own for the copy.
        Assert.Same(copy.Transform[0].Get<Flasher>(), copy.Marks[0].Of);
        Assert.Equal([new Vector2(1, 2), new Vector2(3, 4)], copy.Marks.Select(mark => mark.Place));
        Assert.NotSame(template.Marks, copy.Marks);
        Assert.True(copy.Created);
        // A template is only a pattern: WhenCreated runs for the clone and not for what was
        // loaded.
        Assert.False(template.Created);
    }

    [Fact]
    public void A_used_template_keeps_what_is_not_written_there_and_edit_reaches_the_rest()
    {
        using var content = new ContentFolder(
            ("ui/Frame.xml", "<Object at='top' size='100 40'><Object id='Foot'><Label id='Buy' text='yes' /></Object></Object>"),
            ("ui/Shop.xml",
                "<Object><Frame id='One' at='bottom'><edit of='Foot/Buy' text='no' active='false' /></Frame><Frame id='Two' /></Object>"));
        var shop = Assets.Load<SceneObject>("Shop");
        Assert.Empty(content.Problems);
        var (one, two) = (shop.Transform[0].Object, shop.Transform[1].Object);
        // Only the edge was written anew, so the size of 100 by 40 still comes from Frame.
        Assert.Equal((new Vector2(0.5f, 0), new Vector2(100, 40)), (one.Rect!.AnchorMin, one.Rect.SizeDelta));
        // The edit switched off the label of the first frame, so finding it needs inactive: true.
        // The second frame shows that the edit did not reach the template.
        Assert.Equal(("no", "yes"), (one.GetInChildren<Label>(inactive: true)!.Text, two.GetInChildren<Label>()!.Text));
    }

    [Fact]
    public void Entries_of_a_mixed_list_are_chosen_by_their_name()
    {
        using var content = new ContentFolder(
            ("settings/Plan.xml", "<Plan><walk steps='3' /><jump height='0.5' /><walk steps='1' /></Plan>"));
        var plan = Assets.Load<Plan>("Plan");
        // Element names choose the class: walk gives Walk, and jump gives JumpMove, whose ending
        // repeats the base class. The order of the file is kept.
        Assert.Equal(["3 steps", "0.5 high", "1 steps"], plan.Moves.Select(move => move.ToString()));
        Assert.True(plan.Loaded);
    }

    /// <summary>
    /// Pairs of a text and the problem it must cause. Lines and columns count from one, and the
    /// column points at the name: 2 for an element at the start of a line, 8 for the first
    /// attribute of &lt;Popup&gt;.
    /// </summary>
    public static TheoryData<string, string> Mistakes => new()
    {
        { "<Popup closeButon='#Panel' />",
            "content/ui/Bad.xml(1,8): error: <Popup> has no field 'closeButon'. Did you mean 'closeButtons'?" },
        { "<Popup>\n  <Labell />\n</Popup>",
            "content/ui/Bad.xml(2,4): error: no template and no component is called <Labell>. Did you mean 'Label'?" },
        { "<Popup limit='five' />", "content/ui/Bad.xml(1,8): error: 'five' is no whole number" },
        { "<Popup content='#Contnt'><Object id='Content' /></Popup>",
            "content/ui/Bad.xml(1,8): error: no object is called 'Contnt'. Did you mean 'Content'?" },
        { "<Popup />", "content/ui/Bad.xml(1,2): error: Popup._content is not set and no SceneObject is called 'Content'" },
        { "<Popup><Object id='Content' /><Object id='Content' /></Popup>",
            "content/ui/Bad.xml(1,2): error: Popup._content may be any of 2 objects called 'Content': write content=\"#…\"" },
        { "<Popup>\n<Label>\n</Popup>",
            "content/ui/Bad.xml(3,3): error: The 'Label' start tag on line 2 position 2 does not match the end tag of 'Popup'. Line 3, position 3." },
        { "<Object><Bad /></Object>", "content/ui/Bad.xml(1,10): error: <Bad> would stand inside itself" },
        { "<Object at='upper' />",
            "content/ui/Bad.xml(1,2): error: 'upper' is no edge: there are left center right fill, then top middle bottom fill" },
    };

    [Theory, MemberData(nameof(Mistakes))]
    public void A_mistake_is_named_with_its_place_and_the_rest_is_read(string text, string problem)
    {
        using var content = new ContentFolder(("ui/Bad.xml", text), ("ui/Card.xml", "<Card />"));
        Assets.Find<SceneObject>("Bad");
        // Contains, because one text may cause several problems: the first one also lacks an
        // object called Content.
        Assert.Contains(problem, content.Problems);
    }

    [Fact]
    public void A_template_whose_reading_broke_off_is_read_anew()
    {
        using var content = new ContentFolder(("ui/Card.xml", "<Object><Moody /><Label id='Rest' /></Object>"));
        // The flag is static and outlives the test, so it must be cleared again, here before the
        // second reading.
        Moody.Fails = true;
        Assert.ThrowsAny<Exception>(() => Assets.Find<SceneObject>("Card"));
        Moody.Fails = false;
        // The first attempt must leave no half-read template behind, or Rest, which comes after
        // the failing element, would be missing.
        Assert.Equal("Rest", Assets.Load<SceneObject>("Card").Transform[1].Name);
    }

    sealed class Moody : Component
    {
        public Moody()
        {
            if (Fails) throw new InvalidOperationException();
        }

        /// <summary>
        /// Static because the reader creates the component, and the test has no instance to set
        /// beforehand.
        /// </summary>
        public static bool Fails { get; set; }
    }

    /// <summary>
    /// Covers the ways a field can be filled: by an attribute, by a child element, by its own name
    /// or by its type. The leading underscore is left out in XML, so _closeButtons is written
    /// closeButtons.
    /// </summary>
    sealed class Popup : Behaviour
    {
        [Wire] List<Label> _closeButtons = null!;
        /// <summary>
        /// Not nullable, so a missing or ambiguous match is reported as a problem, unlike _extra
        /// below.
        /// </summary>
        [Wire] SceneObject _content = null!;
        [Wire] Keeper? _shelfKeeper;
        [Wire] Label? _extra;
        /// <summary>
        /// Named in the singular because each &lt;mark&gt; element adds one entry.
        /// </summary>
        [Wire] List<Mark> _mark = [];
        [Wire] public int Limit { get; private set; } = 3;
        [Wire] public Card? CardPrefab { get; private set; }
        /// <summary>
        /// Has no setter: the reader connects the existing signal to a method, as in "#Bell.Flash".
        /// </summary>
        [Wire] public Signal<int> Notify { get; } = new();

        public IReadOnlyList<Label> CloseButtons => _closeButtons;
        public SceneObject Content => _content;
        public Keeper? Keeper => _shelfKeeper;
        public Label? Extra => _extra;
        public IReadOnlyList<Mark> Marks => _mark;
        public bool Created { get; private set; }

        protected override void WhenCreated() => Created = true;
    }

    /// <summary>
    /// A mark on the type covers its fields, so they need none of their own. Of stays null where
    /// the element does not write it.
    /// </summary>
    [Wire]
    struct Mark
    {
        public Vector2 Place;
        public Flasher? Of;
    }

    sealed class Keeper : Component
    {
        [Wire] public int Tolerance { get; private set; }
        /// <summary>
        /// Must be found, and is searched for under the object given by "from" when that is
        /// written.
        /// </summary>
        [Wire] public Label Sign { get; private set; } = null!;
    }

    sealed class Label : Component
    {
        [Wire] public string Text { get; private set; } = "";
    }

    sealed class Card : Component
    {
        [Wire] public string? Title { get; private set; }
    }

    sealed class Shelf : Component
    {
        [Wire] public float Gap { get; private set; }
    }

    /// <summary>
    /// Has no fields; it only gives the list template a root component that can be exposed.
    /// </summary>
    sealed class Roll : Component;

    sealed class Flasher : Component
    {
        /// <summary>
        /// Keeps the last number received and stays 0 until then, which tells a copy that was
        /// signalled from a template that was not.
        /// </summary>
        public int Seen { get; private set; }

        public void Flash(int number) => Seen = number;
    }

    sealed class Plan : DataAsset
    {
        /// <summary>
        /// Holds entries of different classes, so the reader goes by each element's name and not by
        /// the name of this field.
        /// </summary>
        [Wire] List<Move> _moves = [];

        public IReadOnlyList<Move> Moves => _moves;
        public bool Loaded { get; private set; }

        protected override void WhenLoaded() => Loaded = true;
    }

    /// <summary>
    /// The mark here also serves the derived classes, whose private fields _steps and _height are
    /// filled without one.
    /// </summary>
    [Wire]
    abstract class Move;

    sealed class Walk : Move
    {
        int _steps;

        public override string ToString() => $"{_steps} steps";
    }

    sealed class JumpMove : Move
    {
        float _height;

        public override string ToString() => $"{_height} high";
    }
}
