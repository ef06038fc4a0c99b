namespace Hollowmere.GameTests;

/// <summary>Tests the camera above a plain, moved with the mouse.</summary>
[Collection("alone")]
public sealed class CameraTests : IDisposable
{
    readonly ContentFolder _content = new();
    readonly HeadlessGame _game;
    readonly CameraBehaviour _rig;
    readonly Transform _arm;
    Vector2 _pointer = new(640, 360);
    float _wheel;
    bool _left, _right;

    public CameraTests()
    {
        _game = _content.Game;
        _game.Device.Hands = input =>
        {
            (input.Pointer, input.Left, input.Right, input.Wheel) = (_pointer, _left, _right, new(0, _wheel));
            _wheel = 0;
        };
        var rig = new SceneObject("Rig") { Active = false };
        _arm = rig.Transform;
        (_arm.Position, _arm.Euler) = (new(0, 100, -100), new(45, 0, 0));
        new SceneObject("Camera", _arm).Add<Camera>();
        _rig = rig.Add<CameraBehaviour>();
        _rig.AspectRatioCorrection = false;
        (_rig.PanParameters.CollisionRectangleLB, _rig.PanParameters.CollisionRectangleRT) = (new(-300, 0, -300), new(300, 0, 300));
        (_rig.PanParameters.SoftBoundarySize, _rig.ZoomParameters.SoftCameraYSize) = (40, 10);
        (_rig.ZoomParameters.MinHardCameraY, _rig.ZoomParameters.MaxHardCameraY) = (30, 260);
        rig.Active = true;
        _game.Run(1);
    }

    public void Dispose() => _content.Dispose();

    [Fact]
    public void The_ground_stays_under_the_hand_and_glides_on_when_it_is_thrown()
    {
        _pointer = new(800, 300);
        var held = Ground();
        Press(40, 0);
        for (int i = 0; i < 50; i++)                                     // slowly: the ground catches up calmly, only while the mouse moves
        {
            float before = _rig.Camera.ToScreen(held).X;
            Move(new(2, 0));
            Assert.InRange(_rig.Camera.ToScreen(held).X - before, 1.9f, 3.1f);
            Move(default);
        }
        for (int i = 0; i < 10; i++)
        {
            Move(new(-12, 6));
            Near(held, Ground());
        }
        var thrown = Looked();
        Let(1);
        Assert.True(Vector3.Distance(thrown, Looked()) > 3);

        Press(40, 0);
        _game.Run(0.1f);                                                 // if the mouse rests before the release, the camera stops
        var rests = Looked();
        Let(1);
        Near(rests, Looked());
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-2)]
    [InlineData(30)]
    [InlineData(-30)]
    public void The_wheel_brings_the_camera_to_what_the_pointer_shows(int notches)
    {
        _pointer = new(900, 460);
        _game.Run(0.1f);
        var (aimed, height) = (Ground(), _arm.Position.Y);
        for (int i = 0; i < Math.Abs(notches); i++)
        {
            _wheel = Math.Sign(notches);
            _game.Run(0.05f);
            Near(aimed, Ground());
        }
        for (int i = 0; i < 30; i++)
        {
            _game.Run(1 / 60f);
            Near(aimed, Ground(), tolerance: 0.01f);                     // even one pixel would be seen as a jump at the end
        }
        Assert.Equal(Math.Sign(notches), Math.Sign(height - _arm.Position.Y));
        Assert.InRange(_arm.Position.Y, 29.9f, 260);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(144)]
    public void A_notch_is_the_same_on_every_machine(int framesASecond)
    {
        float before = Vector3.Distance(_arm.Position, Looked());
        _wheel = 1;
        for (int i = 0; i < 2 * framesASecond; i++) Loop.Frame(1f / framesASecond);
        Assert.Equal(1.15f, before / Vector3.Distance(_arm.Position, Looked()), 0.02f);
    }

    [Fact]
    public void The_wheel_goes_with_the_pointer_but_not_beyond_the_edge()
    {
        (_pointer, _wheel) = (new(300, 300), 1);
        _game.Run(0.05f);
        (_pointer, _wheel) = (new(1000, 500), 1);
        _game.Run(1 / 60f);
        var aimed = Ground();
        _game.Run(1);
        Near(aimed, Ground());

        for (int i = 0; i < 400; i++)                                    // zooming in at the right and out at the left moves the camera
        {
            (_pointer, _wheel) = i / 10 % 2 == 0 ? (new Vector2(1270, 360), 1) : (new(10, 360), -1);
            _game.Run(0.05f);
            Assert.InRange(Looked().X, -300, 300);
        }
        Assert.True(Looked().X > 100);
    }

    [Fact]
    public void A_throw_counts_though_the_mouse_is_silent_in_its_last_frame()
    {
        Press(40, 0);
        for (int i = 0; i < 10; i++) Move(new(i % 2 == 0 ? 30 : 0, 0));
        var thrown = Looked();
        Let(1);
        Assert.True(Vector3.Distance(thrown, Looked()) > 5);
    }

    [Fact]
    public void The_camera_stays_above_its_hill()
    {
        var hill = new SceneObject("Hill").Add<BoxCollider>();
        hill.Extent = new(1000, 90, 1000);
        _rig.ColliderObject = hill;
        var rig = EngineObject.Clone(_rig);
        _game.Run(1);
        Assert.InRange(rig.Transform.Position.Y, hill.Bounds.Max.Y + 29.9f, 260);
    }

    [Fact]
    public void Nobody_gets_beyond_the_edge_of_the_map()
    {
        for (int i = 0; i < 12; i++)
        {
            _pointer = new(640, 600);
            _left = true;
            _game.Run(0.05f);
            for (int step = 0; step < 10; step++) Move(new(0, -50));
            Assert.True(Looked().Z <= 304, $"{Looked()}");
            Let(0.1f);
        }
        _game.Run(3);
        Assert.InRange(Looked().Z, 200, 281);                            // and the camera is pushed back a little
    }

    [Fact]
    public void The_right_button_neither_turns_the_camera_nor_moves_it()
    {
        var before = (_arm.Position, _arm.Rotation);
        _right = true;
        _game.Run(0.5f);
        for (int i = 0; i < 20; i++) Move(new(10, 5));
        Assert.Equal(before, (_arm.Position, _arm.Rotation));
    }

    [Fact]
    public void A_locked_view_can_only_be_pulled_within_its_box_and_the_camera_goes_on_from_there()
    {
        var (view, parcel) = (new SceneObject("View").Transform, new SceneObject("Parcel").Transform);
        (view.Position, view.Euler, parcel.Position) = (new(0, 60, 0), new(40, 0, 0), new(50, 0, 80));
        var locked = _rig.Object.Add<LockedPanCameraBehaviour>();
        (locked.CollisionRectangleLB, locked.CollisionRectangleRT) = (new(0, 0, -40), new(100, 0, 60));
        _rig.EnableCustomTransform(view, parcel);
        Assert.InRange(Steps(90).Max(), 0.5f, 6);
        Near(parcel.Position, Looked());

        Press(10, 0);
        var held = Ground();
        Move(new(-60, 20));
        Near(held, Ground());
        _wheel = 5;
        for (int i = 0; i < 20; i++) Move(new(-60, 0));
        Near(new(100, 60, _arm.Position.Z), _arm.Position);
        Let(0.1f);

        var seen = Looked();
        _rig.DisableCustomTransform();
        Assert.InRange(Steps(60).Max(), 0, 1.5f);
        Near(seen, Looked(), 0.5f);
        _pointer = new(640, 360);
        Press(60, 0);
        Move(new(60, 0));
        Assert.True(Vector3.Distance(seen, Looked()) > 1);
    }

    [Fact]
    public void It_flies_to_a_place_and_stays_until_the_player_takes_it_back()
    {
        var place = new SceneObject("Place").Transform;
        place.Position = new(60, 0, 90);
        _rig.StartFollowing(place, CameraFollowOptions.None);
        _game.Run(4);
        Near(place.Position, Looked(), 0.5f);
        Press(60, 0);
        Assert.False(_rig.IsFollowing);
        Let(0.1f);

        _rig.StartFollowing(place, CameraFollowOptions.None);
        _pointer = new(1000, 500);
        _game.Run(4);
        var aimed = Ground();
        _wheel = 2;
        _game.Run(1);
        Near(aimed, Ground());

        _rig.StartFollowing(place, CameraFollowOptions.LockPan);
        Press(60, 0);
        Assert.True(_rig.IsFollowing);
        Let(0.1f);
        EngineObject.Destroy(place.Object);
        _game.Run(0.1f);
        Assert.False(_rig.IsFollowing);
    }

    [Fact]
    public void Who_sets_out_again_on_the_way_back_still_knows_where_he_came_from()
    {
        var (place, home) = (new SceneObject("Place").Transform, _rig.Ground);
        place.Position = new(60, 0, 90);
        _rig.StartFollowing(place, CameraFollowOptions.None);
        _game.Run(2);
        Near(place.Position, _rig.Ground, 0.5f);
        _rig.ReturnTo(home);
        _game.Run(0.1f);
        Assert.Equal(home, _rig.Ground);
        _game.Run(2);
        Near(home, Looked(), 0.5f);
    }

    [Fact]
    public void It_gathers_speed_on_its_way_and_is_there_within_a_second()
    {
        var place = new SceneObject("Place").Transform;
        place.Position = new(60, 0, 90);
        _rig.StartFollowing(place, CameraFollowOptions.ForceFullZoomIn);
        var steps = Steps(60);
        int fastest = steps.IndexOf(steps.Max());
        Assert.InRange(fastest, 6, 14);
        Assert.InRange(steps[0], 0, steps[fastest] / 4);
        Assert.InRange(steps[^1], 0, steps[fastest] / 20);
        Near(place.Position, Looked(), 2);
    }

    [Fact]
    public void At_its_furthest_it_rests_where_the_wheel_has_brought_it()
    {
        _rig.PanParameters.UpperBoundaryOffset = 200;
        _pointer = new(640, 650);
        Press(0, -50);
        for (int i = 0; i < 10; i++) Move(new(0, -50));
        Let(3);
        var near = Looked();
        for (int i = 0; i < 12; i++)
        {
            _wheel = -1;
            _game.Run(0.1f);
        }
        Assert.True(Looked().Z < near.Z - 50, $"from {near} to {Looked()}");   // from further away, less of the land can be in the middle
        _game.Run(0.3f);
        Assert.InRange(Steps(120).Sum(), 0, 0.5f);
    }

    /// <summary>Returns how far the camera moves in each of the next frames.</summary>
    List<float> Steps(int frames)
    {
        var steps = new List<float>(frames);
        for (int i = 0; i < frames; i++)
        {
            var before = _arm.Position;
            _game.Run(1 / 60f);
            steps.Add(Vector3.Distance(before, _arm.Position));
        }
        return steps;
    }

    [Fact]
    public void Another_object_leads_the_camera_and_gives_it_back_without_a_jump()
    {
        var leader = new SceneObject("Leader").Transform;
        (leader.Position, leader.Euler) = (new(50, 80, 0), new(60, 90, 0));
        _rig.EnableCustomTransformFollow(leader);
        _game.Run(1);
        Near(leader.Position, _arm.Position);
        _rig.DisableCustomTransform();
        var last = _arm.Position;
        for (int i = 0; i < 60; i++)
        {
            _game.Run(1 / 60f);
            Assert.True(Vector3.Distance(last, _arm.Position) < 10, $"from {last} to {_arm.Position}");
            last = _arm.Position;
        }
        Assert.Equal(0, _arm.Euler.Y, 0.5f);
    }

    [Fact]
    public void After_a_tour_the_player_looks_at_what_he_looked_at_before_unless_he_takes_the_camera_on_the_way()
    {
        var (before, leader) = (_arm.Position, new SceneObject("Leader").Transform);
        Tour(leader);
        _game.Run(0.6f);
        Assert.True(Vector3.Distance(before, _arm.Position) > 10);       // a long way takes longer
        _game.Run(0.6f);
        Near(before, _arm.Position);

        Tour(leader);
        _game.Run(0.2f);
        var taken = Looked();
        Press(60, 0);
        Let(1.5f);
        Assert.True(Vector3.Distance(taken, Looked()) < 40, $"from {taken} to {Looked()}");
    }

    void Tour(Transform leader)
    {
        (leader.Position, leader.Rotation) = (_arm.Position + new Vector3(250, 0, 0), _arm.Rotation);
        _rig.EnableCustomTransformFollow(leader);
        _game.Run(2);
        _rig.ZoomOut();
        _rig.DisableCustomTransform();
    }

    [Fact]
    public void A_shake_dies_away_without_a_hop()
    {
        var camera = _rig.Camera.Transform;
        _rig.StartShake(Curve.Linear, Vector3.UnitZ, 1);
        float furthest = 0;
        for (int frame = 0; frame < 62; frame++)
        {
            var before = camera.LocalPosition;
            _game.Run(1 / 60f);
            furthest = MathF.Max(furthest, camera.LocalPosition.Length());
            Assert.Equal(0, camera.LocalPosition.Z);
            if (frame > 54) Near(before, camera.LocalPosition, 0.5f);
        }
        Assert.True(furthest > 1);
        Assert.Equal(default, camera.LocalPosition);
    }

    [Fact]
    public void A_camera_that_turns_about_an_object_is_given_back_by_dragging_the_map()
    {
        var train = new SceneObject("Train").Transform;
        train.Position = new(60, 0, 40);
        _rig.Object.Add<DevTools.MouseOrbitImproved>().SetTarget(train);
        _game.Run(2);
        Near(train.Position, Looked());
        Press(60, 0);
        Let(1);
        var seen = Looked();
        Press(60, 0);
        Move(new(60, 0));
        Assert.True(Vector3.Distance(seen, Looked()) > 1);
    }

    [Fact]
    public void A_camera_at_rest_allocates_nothing()
    {
        _game.Run(1);
        Assert.Equal(0, Garbage.Of(() => _game.Run(2)));
    }

    /// <summary>Presses the left button and moves the mouse, far enough for a drag.</summary>
    void Press(float x, float y)
    {
        _left = true;
        _game.Run(1 / 60f);
        Move(new(x, y));
    }

    void Move(Vector2 by)
    {
        _pointer += by;
        _game.Run(1 / 60f);
    }

    void Let(float wait)
    {
        _left = false;
        _game.Run(wait);
    }

    Vector3 Ground() => Ground(_rig.Camera.Ray(_pointer));
    Vector3 Looked() => Ground(new Ray(_arm.Position, _arm.Forward));

    static Vector3 Ground(Ray ray) => ray.At(ray.Origin.Y / -ray.Direction.Y);

    static void Near(Vector3 wanted, Vector3 found, float tolerance = 0.2f) =>
        Assert.True(Vector3.Distance(wanted, found) < tolerance, $"{found} is not {wanted}");
}
