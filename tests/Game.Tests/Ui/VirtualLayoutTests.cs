/*
 * Tests a virtual list of numbers, which makes views just for the items near its viewport. The
 * constructor loads one page, takes the list from it and hands it a pool; tests then change the
 * items, run a frame and compare the views and their places. The number itself selects the view
 * and its height: below 0 it is as high as its amount, from 100 to 299 it is 90 high with a
 * removal animation, and otherwise it is 40 high. Patient holds a removal open until a test
 * invokes Leaving.
 */
using Corvane.Common.Utils;
using Utils.Layout.VirtualLayout;
using AnimationController = Utils.Layout.VirtualLayout.Animations.AnimationController;

namespace Hollowmere.GameTests;

public sealed class VirtualLayoutTests : IDisposable
{
    /// <summary>
    /// The viewport is 300 by 400. Padding of 20 above and below and a gap of 10 put small items at
    /// 20, 70, 120 and so on.
    /// </summary>
    const string Page = """
        <Scene><Canvas><Window at='left top' size='300 400'><NumberList at='fill'>
          <layout cullTolerance='10' sizeFitter='#Content'><visualsHandler prefabs='GrownNumber SmallNumber LargeNumber' /></layout>
          <ScrollView id='ScrollRect' at='fill'><Clip id='Viewport' at='fill'>
            <Column id='Content' at='fill top' size='* 0' pad='0 20 0 20' gap='10' with='SimpleLayoutSizeFitter' /><Object id='VisualsParent' at='fill' />
          </Clip></ScrollView>
        </NumberList></Window></Canvas></Scene>
        """;

    readonly ContentFolder _content = new(
        ("scenes/Page.xml", Page),
        ("ui/GrownNumber.xml", "<GrownNumber size='300 1' />"),
        ("ui/SmallNumber.xml", "<SmallNumber size='300 40' />"),
        ("ui/LargeNumber.xml", "<LargeNumber size='300 90' with='Patient' />"));
    readonly DynamicVirtualLayout<int> _list;
    readonly GameObjectPool _pool;

    public VirtualLayoutTests()
    {
        _content.Game.Device.Size = new(1920, 1080);
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(_content.Problems);
        _pool = new();
        // The list exists once the scene is loaded, and it needs Init with the pool before items
        // are set.
        _list = RunningGame.Find<NumberList>()!.Layout;
        _list.Init(_pool);
    }

    public void Dispose() => _content.Dispose();

    [Fact]
    public void Only_what_is_in_sight_is_made_and_it_is_used_again_while_the_list_scrolls()
    {
        _list.Set(Enumerable.Range(300, 1000));
        Loop.Frame(0.02f);
        Assert.Equal(20 + 1000 * 40 + 999 * 10 + 20, _list.ContentSize.Y);
        // With the tolerance of 10 the list reaches down to 410. Item 307 begins at 20 + 7 * 50 =
        // 370 and is shown, while 308 would begin at 420.
        Assert.Equal(Enumerable.Range(300, 8), Shown());
        int made = Made();
        for (int i = 0; i < 100; i++)
        {
            _list.ContentTransform.AnchoredPosition += new Vector2(0, 400);
            Loop.Frame(0.02f);
            Assert.InRange(Shown().Count, 7, 10);
        }
        // After 100 jumps of 400 there may be four new views at most, so views that leave must be
        // used again.
        Assert.InRange(Made() - made, 0, 4);
        Assert.Equal(TopOf(Shown()[0]), 20 + 50 * (Shown()[0] - 300) - _list.ScrollPosition.Y, 1f);
    }

    [Fact]
    public void Items_are_sorted_and_what_is_seen_stays_in_place_when_one_comes_above_it()
    {
        _list.Set([30, 10, 20]);
        _list.Add(15);
        _list.Add(15);                                                   // the same number again is added at the end
        Assert.Equal([10, 15, 20, 30, 15], _list.ToArray());
        // Unlike Add, OverlapSet takes a repeated number once: 40 is given twice and appears once.
        _list.OverlapSet([40, 20, 10, 40]);
        Assert.Equal([10, 20, 40], _list.ToArray());
        Loop.Frame(0.02f);
        Assert.Equal([20, 70, 120], Shown().Select(TopOf));
    }

    [Fact]
    public void A_removal_waits_for_its_animation_or_for_the_next_frame_when_that_is_cut_short()
    {
        var gone = new List<int>();
        _list.OnRemoved += gone.Add;
        _list.Set([1, 100, 2, 200]);                                     // numbers from 100 on are large and animated
        Loop.Frame(0.02f);
        _list.Remove(1);
        _list.Remove(100);
        Loop.Frame(0.02f);
        // 1 has no animation and is gone after a frame. 100 remains in the list, and unreported,
        // until its animation ends.
        Assert.Equal([2, 100, 200], _list.ToArray());
        Assert.Equal([1], gone);
        Patient.Leaving!();
        Assert.Equal([2, 200], _list.ToArray());
        Assert.Equal([1, 100], gone);
        _list.Add(Enumerable.Range(300, 100));                           // so that the list can be scrolled
        _list.Remove(200);
        Loop.Frame(0.02f);
        // Scrolls 200 out of sight while it is leaving. Leaving is not invoked here, so the list
        // itself has to finish the removal, or the item would stay for good.
        _list.ContentTransform.AnchoredPosition = new(0, 3000);
        Loop.Frame(0.02f);
        Loop.Frame(0.02f);
        Assert.DoesNotContain(200, _list);
    }

    [Theory]
    [InlineData(new[] { 102, 113 }, new[] { 100, 111, 102, 113 })]
    [InlineData(new[] { 100, 112, 123 }, new[] { 100, 111, 112, 123 })]
    public void What_leaves_keeps_its_place_although_the_others_count_from_anew(int[] left, int[] seen)
    {
        // Init may be called again on the same list; here it replaces the equality but not the
        // order, which still goes by the whole number.
        _list.Init(_pool, equalityComparer: EqualityComparer<int>.Create(static (a, b) => a % 10 == b % 10, static item => item % 10));
        _list.Set([100, 111, 122, 133]);                                 // the last digit identifies the item, the others tell its place
        Loop.Frame(0.02f);
        // With 102 and 113, the items 122 and 133 are updated and 100 and 111 leave. 111 stays
        // ahead of 102 although it is larger, because a leaving item keeps its place.
        _list.OverlapSet(left);
        Loop.Frame(0.02f);
        Assert.Equal(seen, _list.ToArray());
    }

    [Fact]
    public void What_comes_in_the_place_of_another_leaves_the_rest_where_it_is()
    {
        _list.Set([100, 120, 140]);
        Loop.Frame(0.02f);
        _list.OverlapSet([100, 130, 140]);
        Loop.Frame(0.02f);
        // The leaving 120 and the new 130 share the place at 120, so 140 stays at 220 both during
        // the animation and after it.
        Assert.Equal([20, 120, 120, 220], Shown().Select(TopOf));
        Patient.Leaving!();
        Loop.Frame(0.02f);
        Assert.Equal([20, 120, 220], Shown().Select(TopOf));
    }

    [Fact]
    public void What_grows_by_an_update_in_sight_gets_its_room()
    {
        _list.Init(_pool, equalityComparer: EqualityComparer<int>.Create(static (a, b) => a % 10 == b % 10, static item => item % 10));
        _list.Set([-51, 0]);                                             // a number below 0 is as high as it says
        Loop.Frame(0.02f);
        Assert.Equal(20 + 51 + 10, TopOf(0));
        // -51 and -101 both have the remainder -1 in C#, so this updates the same item and makes
        // it 50 higher.
        _list.OverlapSet([-101, 0]);
        Loop.Frame(0.02f);
        Assert.Equal((20 + 101 + 10, 20 + 101 + 10 + 40 + 20), (TopOf(0), _list.ContentSize.Y));
    }

    [Fact]
    public void The_list_scrolls_to_an_item_and_knows_its_place()
    {
        _list.Set(Enumerable.Range(0, 50));
        _list.ScrollTo(20);
        Loop.Frame(0.02f);
        Assert.Equal(5, TopOf(20), 1f);                                  // half of the gap above it
        Assert.True(_list.TryGetElementRect(0, out var first, useMargins: true));
        // With margins, the first item's area takes in the upper padding and half of the gap
        // below: 20 + 40 + 5 = 65.
        Assert.Equal((0, 65), (-first.Max.Y, first.Height));
        Assert.False(_list.TryGetElementRect(99, out _, useMargins: false));
    }

    [Fact]
    public void While_its_popup_fades_in_a_list_fills_from_the_top_and_nothing_moves()
    {
        var window = RunningGame.Find<Window>()!;
        window.SetState(PopupState.Opening);
        _list.Set(Enumerable.Range(300, 1000));
        // While the popup is opening, two items are added per frame, from the top, until the eight
        // in sight are there; the second 8 shows that it stops then.
        foreach (int count in (int[])[2, 4, 6, 8, 8])
        {
            Loop.Frame(0.02f);
            Assert.Equal(Enumerable.Range(300, count), Shown());
            Assert.Equal(Enumerable.Range(0, count).Select(static i => 20f + 50 * i), Shown().Select(TopOf));
        }
        _list.Init(_pool);
        _list.Set(Enumerable.Range(300, 1000));
        Loop.Frame(0.02f);
        window.SetState(PopupState.Open);                                // once it is open, all missing items come at once
        Loop.Frame(0.02f);
        Assert.Equal(Enumerable.Range(300, 8), Shown());
    }

    /// <summary>
    /// Sorted by number, so that the tests do not depend on the order in which the list keeps its
    /// views.
    /// </summary>
    List<int> Shown() => [.. _list.VisibleElements.Order()];

    /// <summary>
    /// Counts inactive views as well, so those resting in the pool are included.
    /// </summary>
    static int Made()
    {
        var all = new List<NumberView>();
        Scenes.GetAll(all, inactive: true);
        return all.Count;
    }

    /// <summary>Returns how far an item's upper edge is below that of the viewport.</summary>
    float TopOf(int number)
    {
        Assert.True(_list.TryGetElementVisual(number, out NumberView? view));
        // Positions are those of centres, with y counted up from the bottom of a screen 1080 high,
        // and the viewport begins at its top. A view 40 high with its centre at 1040 gives 1080 -
        // 1040 - 20 = 20.
        return MathF.Round(1080 - view.Transform.Position.Y - view.Object.Rect!.Size.Y / 2, 1);
    }

    public sealed class NumberList : Behaviour
    {
        [Wire] DynamicVirtualLayout<int> _layout = new();

        public DynamicVirtualLayout<int> Layout => _layout;
    }

    /// <summary>
    /// Open and Close change nothing, so the tests set the popup's state themselves with SetState.
    /// </summary>
    public sealed class Window : Popup<ModuleContext>
    {
        public override uint Priority => 0;
        public override string PopupId => "";
        public override bool Open(PopupParameters parameters, bool instant = false) => true;
        public override void UpdateParameters(PopupParameters parameters) { }
        public override void Close(bool instant = false) { }
    }

    public abstract class NumberView : Behaviour, IVirtualLayoutElement<int>
    {
        public Component Component => this;
        public virtual void Init(int data) => Name = $"{data}";
        public abstract bool IsHandled(int data);
    }

    public sealed class GrownNumber : NumberView
    {
        public override bool IsHandled(int data) => data < 0;

        public override void Init(int data)
        {
            base.Init(data);
            // The prefab is 1 high; its real height is known when the number arrives, so the list
            // has to measure the view after Init.
            Object.Rect!.SizeDelta = new(300, -data);
        }
    }

    public sealed class SmallNumber : NumberView
    {
        /// <summary>
        /// The ranges overlap, and the order of the prefabs in Page decides: -51 goes to
        /// GrownNumber and 300 to this class, as both are named before the other view that would
        /// take them.
        /// </summary>
        public override bool IsHandled(int data) => data < 100 || data >= 300;
    }

    public sealed class LargeNumber : NumberView
    {
        public override bool IsHandled(int data) => data >= 100;
    }

    /// <summary>The removal animation of an item, which ends when the test says so.</summary>
    public sealed class Patient : AnimationController
    {
        /// <summary>
        /// One value per thread, so tests on other threads do not replace it. It holds the latest
        /// removal, and an earlier one that is still open can no longer be ended through it.
        /// </summary>
        [ThreadStatic] static Action? _leaving;

        public static Action? Leaving => _leaving;

        public override void OnRemoved()
        {
            // Copied now, so that the delayed call still names this item if the controller has
            // been given another by then.
            var (handler, data) = (Handler!, Data!);
            _leaving = () => handler.OnRemoveAnimationFinished(data);
        }
    }
}
