/*
 * Drives the pointer and the keys of a running game and checks what the interface and the world
 * make of them. Move writes the position and the button into _at and _down and runs one frame, in
 * which the device's Hands callback reads them; Tap is two such moves. Place puts plain objects on
 * a canvas of the test's own, and Press makes a button of one. Positions are screen pixels, and
 * the pointer keeps its last state between moves.
 */
namespace Hollowmere.GameTests;

/// <summary>Tests clicks and drags on the interface and on the world.</summary>
public sealed class HandTests : IDisposable
{
    readonly RunningGame _game = new();
    readonly Transform _canvas;
    Vector2 _at;
    bool _down;

    public HandTests()
    {
        _game.Start();
        // The callback reads the fields on each call, so whatever a test sets last is what the
        // game sees, also during Run.
        _game.Device.Hands = input => (input.Pointer, input.Left) = (_at, _down);
        _canvas = new SceneObject("Table", RunningGame.Find<UiScreensBehaviour>()!.Transform).Transform;
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_thing_is_dropped_where_it_is_wanted_and_returns_to_its_place()
    {
        var thing = Place("Thing", new(300, 300)).Add<DraggableUIElementBehaviour>();
        // This neighbour gives the sibling index a meaning: a thing put back last in the canvas
        // would no longer be at 0.
        Place("Other", new(300, 500));
        var area = Place("Area", new(800, 300)).Add<DropAreaBehaviour>();
        var taken = new List<object?>();
        area.InitOnDrop(taken.Add);
        thing.TransferData = "coal";
        thing.Transform.SiblingIndex = 0;
        var home = thing.Transform.Position;

        Move(new(300, 300), down: true);
        Move(new(600, 320), down: true);
        // Taken by its middle, the thing lies exactly under the pointer while it is dragged.
        Near(new(600, 320, 0), thing);
        Move(new(800, 300), down: true);
        Move(new(800, 300), down: false);
        Assert.Equal(["coal"], taken);
        Near(home, thing);
        Assert.Equal(0, thing.Transform.SiblingIndex);

        Move(new(300, 300), down: true);
        Move(new(800, 300), down: true);
        thing.Object.Active = false;                                     // as when the object's popup closes during the drag
        // The release is over the drop area, but the thing is switched off by then: it goes home
        // and the area still has only the first delivery.
        Move(new(800, 300), down: false);
        Near(home, thing);
        Assert.Single(taken);
    }

    [Fact]
    public void Only_what_a_lesson_points_at_answers_and_then_the_lesson_goes_on()
    {
        int wanted = 0, other = 0, lessons = 0;
        Press(Place("Wanted", new(300, 300)), () => wanted++);
        Press(Place("Other", new(700, 300)), () => other++);
        var input = _game.Context.Input;
        // The search finds "Wanted", which was placed first. The callback counts each time the
        // lesson's step is done.
        input.FilterInteraction(_canvas.Object.GetInChildren<Button>()!.Object, () => lessons++);
        Tap(new(700, 300));
        Assert.Empty(Pointer.Event.Hovered);                             // an object that takes no click doesn't react to the pointer
        Tap(new(300, 300));
        Assert.Equal((1, 0, 1), (wanted, other, lessons));
        // The filter holds for the keyboard as well: Tab and Return reach the wanted button, not
        // the other.
        _game.Play("key Tab", "key Return");
        Assert.Equal((2, 0, 2), (wanted, other, lessons));

        // While interactions are disabled even the wanted button is dead, so its count stays 2,
        // yet the filter remains.
        input.DisableUserInteractions();
        Tap(new(300, 300));
        Assert.True(input.IsInteractionFilterActive());
        // Enabling also lifts the filter: the other button now counts, and the lesson hears
        // nothing more.
        input.EnableUserInteractions();
        Tap(new(700, 300));
        Assert.Equal((2, 1, 2), (wanted, other, lessons));
    }

    [Fact]
    public void A_tap_on_the_world_counts_until_it_becomes_a_drag_or_meets_the_interface()
    {
        var input = _game.Context.Input;
        _game.Context.Markers.SetActive(false);                          // markers are part of the interface, and could be in the way
        _game.Device.Size = new(1920, 1080);                             // the thresholds of click and drag depend on the current size
        _game.Run(0.5f);
        Place("Panel", new(900, 300));
        Move(new(300, 300), down: true);
        Assert.True(input.IsCameraMovable());
        // The world's origin serves as a fixed mark; if the map moved, its place on the screen
        // would change.
        var seen = Camera.Main!.ToScreen(default);
        Move(new(300 + InputManager.ClickTreshold * 0.8f, 300), down: true);
        // One pixel below the threshold is still a click, and one above it, further down, is a
        // drag that selects nothing.
        Move(new(300 + InputManager.ClickTreshold - 1, 300), down: true);
        Move(new(300 + InputManager.ClickTreshold - 1, 300), down: false);
        Assert.True(input.IsWorldObjectSelectable(Pointer.Event));
        Assert.Equal(seen, Camera.Main.ToScreen(default));               // a click does not move the map as well
        Move(new(300, 300), down: true);
        Move(new(300 + InputManager.ClickTreshold + 1, 300), down: false);
        Assert.False(input.IsWorldObjectSelectable(Pointer.Event));
        // A press that begins on the panel belongs to the interface, so it can't move the camera.
        Move(new(900, 300), down: true);
        Assert.False(input.IsCameraMovable());
        Move(new(900, 300), down: false);

        _game.Context.Popups.Open(new ConfirmationParameters(new BasicConfirmationStrategy("")));
        Assert.False(input.IsCameraMovable());
    }

    /// <summary>
    /// The hand slides 80 pixels, from 400 to 480. A button 400 wide spans 200 to 600, so the
    /// release is still on it and clicks; on one of 4000 the slide is a drag of the world. A tap
    /// without a slide counts on both.
    /// </summary>
    [Theory]
    [InlineData(400, 1)]
    [InlineData(4000, 0)]                                                // as large as a veil over the world
    public void A_hand_may_slide_on_a_button_but_who_drags_a_veil_means_the_world(int size, int counted)
    {
        int clicks = 0;
        var button = Place("Large", new(400, 300));
        button.Rect!.SizeDelta = new(size, size);
        Press(button, () => clicks++);
        Move(new(400, 300), down: true);
        Move(new(480, 300), down: true);
        Move(new(480, 300), down: false);
        Assert.Equal(counted, clicks);
        _game.Run(1);
        Tap(new(480, 300));
        Assert.Equal(counted + 1, clicks);
    }

    [Fact]
    public void The_world_is_dragged_by_a_marker_which_stays_on_its_thing_and_is_not_clicked()
    {
        var rig = Camera.Main!.GetInParents<CameraBehaviour>()!;
        (rig.Enabled, rig.Enabled) = (false, true);                      // now it moves after the markers in each frame, as in a region
        var thing = new SceneObject("Thing").Transform;
        // This is the point on the ground in the middle of the view, so the marker starts well
        // inside the screen.
        thing.Position = rig.Transform.Position + rig.Transform.Forward * Camera.Main.GroundDistance;
        int clicks = 0;
        var button = _game.Context.Markers.Create<StationMarkerBehavior>(thing, (Action)(() => clicks++))!.GetInChildren<Button>()!;
        _game.Run(1);
        var (from, marker) = (Middle(button), button.GetInParents<Marker>()!);
        for (int step = 0; step < 10; step++)
        {
            Move(from + new Vector2(step * 12, 0), down: true);
            // Compared after every frame, because a marker placed before the camera moves would
            // lag one step behind. Z is dropped, as it holds depth and not a place on the screen.
            Near(Camera.Main.ToScreen(thing.Position) with { Z = 0 }, marker);
        }
        // The last step is 9 * 12 = 108 pixels from the start, so up to 28 may be lost before the
        // drag takes hold.
        Assert.True(Middle(button).X > from.X + 80);
        _game.Run(0.2f);
        // The marker has travelled with the pointer, so the release is on the button, and only the
        // drag before it prevents a click.
        Move(_at, down: false);
        Assert.Equal(0, clicks);
        Tap(_at);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Markers_of_neighbours_make_room_for_each_other()
    {
        var rig = Camera.Main!.GetInParents<CameraBehaviour>()!;
        var middle = rig.Transform.Position + rig.Transform.Forward * Camera.Main.GroundDistance;
        var buttons = new[] { -1, 1 }.Select(side =>
        {
            var thing = new SceneObject("Thing").Transform;
            // The things stand one unit to either side of the middle, close enough for their
            // markers to compete for space.
            thing.Position = middle + side * rig.Transform.Right;
            return _game.Context.Markers.Create<StationMarkerBehavior>(thing, (Action)(static () => { }))!.GetInChildren<Button>()!;
        }).ToArray();
        _game.Run(1);
        Rect left = HudArea.BoundsOf(buttons[0].Object.Rect!), right = HudArea.BoundsOf(buttons[1].Object.Rect!);
        // A negative gap would be an overlap, and one above 40 would mean that they were pushed
        // too far apart.
        Assert.InRange(right.Min.X - left.Max.X, 0, 40);
        // Without this, markers shrunk to nothing would pass as well.
        Assert.True(left.Size.X > 20);
    }

    [Fact]
    public void The_back_key_counts_once_however_long_it_is_held()
    {
        // Escape is reported in both sets on every frame. If each report counted, the popup would
        // close again, so it is checked ten times over a second.
        _game.Device.Hands = static input =>
        {
            input.Down.Add(Key.Escape);
            input.Pressed.Add(Key.Escape);
        };
        for (int i = 0; i < 10; i++)
        {
            _game.Run(0.1f);
            Assert.True(_game.Context.Popups.IsVisible<ConfirmationPopup>());
        }
    }

    /// <summary>
    /// The image gives the pointer something to hit, and the frame at the end lets the game take in
    /// the new object before a test touches it.
    /// </summary>
    SceneObject Place(string name, Vector2 at)
    {
        var o = new SceneObject(name, _canvas);
        o.Rect!.SizeDelta = new(90, 90);
        o.Add<Image>();
        o.Transform.Position = new(at, 0);
        Loop.Frame(1 / 60f);
        return o;
    }

    static void Near(Vector3 wanted, Component thing) => Assert.InRange(Vector3.Distance(wanted, thing.Transform.Position), 0, 0.01f);

    /// <summary>
    /// The rectangle's centre is turned from local to world coordinates, which holds even when the
    /// object's origin isn't its middle.
    /// </summary>
    static Vector2 Middle(Component thing) => Vector3.Transform(new(thing.Object.Rect!.Rect.Center, 0), thing.Transform.World).AsVector2();

    static void Press(SceneObject o, Action clicked) => o.Add<Button>().Clicked.Add(clicked);

    void Tap(Vector2 at)
    {
        Move(at, down: true);
        Move(at, down: false);
    }

    /// <summary>
    /// The fields must be set before the frame, as the device reads them while it runs.
    /// </summary>
    void Move(Vector2 at, bool down)
    {
        (_at, _down) = (at, down);
        Loop.Frame(1 / 60f);
    }
}
