/*
 * Checks ray casts against boxes and meshes, and the messages between zones and their visitors.
 * xUnit makes a new instance of the class for each test, so every test has a headless game of its
 * own, ended by Dispose. At puts a shape into that game; the tests then cast rays through Space,
 * or move things and run the game so that entering and leaving are noticed. Gate writes down what
 * it hears as a string, which checks the order as well.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class SpaceTests : IDisposable
{
    readonly HeadlessGame _game = Headless.Start("");

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The place is set before the component is added, so a collider begins its life where it
    /// belongs.
    /// </summary>
    static T At<T>(Vector3 place, string name = "shape", Transform? parent = null) where T : Component, new()
    {
        var o = new SceneObject(name, parent);
        o.Transform.LocalPosition = place;
        return o.Add<T>();
    }

    [Fact]
    public void A_ray_meets_the_nearest_shape_where_it_begins()
    {
        var far = At<BoxCollider>(new(0, 0, 20));
        var near = At<BoxCollider>(new(0, 0, 10));
        // The extent reaches from the middle to a side: a box at 10 with an extent of 2 begins at
        // 8, where the ray is expected to meet it.
        near.Extent = new(2);
        // A zone lies nearer on the ray but doesn't stop it, and the box after it stands 3 to the
        // side.
        At<BoxCollider>(new(0, 0, 5)).Zone = true;
        At<BoxCollider>(new(0, 3, 5));
        var ray = new Ray(default, Vector3.UnitZ);

        Assert.True(Space.Cast(ray, out var hit));
        Assert.Same(near, hit.Collider);
        Assert.Equal((8f, new Vector3(0, 0, 8), -Vector3.UnitZ), (hit.Distance, hit.Point, hit.Normal));
        // A reach of 7 ends short of the side at 8.
        Assert.False(Space.Cast(ray, out _, furthest: 7));
        near.Object.Layer = 3;
        // The layers are a mask of bits. Leaving out bit 3 hides the near box, and the ray goes on
        // to the far one.
        Assert.True(Space.Cast(ray, out hit, layers: ~(1 << 3)));
        Assert.Same(far, hit.Collider);
        far.Object.Active = false;
        Assert.False(Space.Cast(ray, out _, layers: ~(1 << 3)));
    }

    [Fact]
    public void Turned_and_stretched_boxes_are_met_at_their_true_sides()
    {
        var box = At<BoxCollider>(new(10, 0, 0));
        box.Extent = new(1, 1, 4);
        // The stretch applies along the box's own z before the turn, so the half length on x is 4
        // * 2 = 8 and the near side lies at 10 - 8 = 2.
        box.Transform.Euler = new(0, 90, 0);                             // the box's length now lies along x
        box.Transform.LocalScale = new(1, 1, 2);
        Assert.True(Space.Cast(new Ray(default, Vector3.UnitX), out var hit));
        Assert.Equal(2, hit.Distance, 0.001f);
        Assert.Equal(-1, hit.Normal.X, 0.001f);
        // Passes at 1.1, just outside the half width of 1. A box that took no notice of the turn
        // would be met here.
        Assert.False(Space.Cast(new Ray(new(0, 0, 1.1f), Vector3.UnitX), out _));
        Assert.True(Space.Cast(new Ray(new(4, 5, 0), -Vector3.UnitY), out hit));
        // From a height of 5 down to the top at 1 is 4. The ray comes down at x = 4, which is 2
        // into a length of 16, hence 0.125.
        Assert.Equal((4f, 0.125f), (hit.Distance, hit.Uv.Y), new Near());
    }

    [Fact]
    public void A_copy_is_met_where_its_own_model_is()
    {
        var original = At<Model>(default);
        original.Object.Add<MeshCollider>();
        original.Mesh = Box(10);
        var copy = EngineObject.Clone(original);
        copy.Mesh = Box(20);
        // With the original out of the way only the copy can be hit. Had its collider kept the
        // first mesh, the hit would lie near 10, outside the range.
        original.Object.Active = false;
        Assert.True(Space.Cast(new Ray(default, Vector3.UnitZ), out var hit));
        Assert.InRange(hit.Distance, 15, 25);

        static Mesh Box(float z)
        {
            var box = new MeshBuilder();
            box.Box(new(0, -1, z), new(2), default);
            return new("box", box);
        }
    }

    [Fact]
    public void Zones_and_their_visitors_hear_of_each_other_until_one_of_them_ends()
    {
        var zone = At<BoxCollider>(default, "zone");
        (zone.Zone, zone.Extent) = (true, new(2));
        var gate = zone.Object.Add<Gate>();
        var train = At<ZoneVisitor>(new(10, 0, 0), "train");
        var driver = train.Object.Add<Gate>();
        var wagon = At<BoxCollider>(new(1, 0, 0), "wagon", train.Transform);
        // The house stands in the zone from the start but has no visitor above it, so it appears
        // in neither log.
        At<BoxCollider>(default, "house");

        _game.Run(0.1f);
        train.Transform.Position = new(1, 0, 0);
        _game.Run(0.1f);
        train.Transform.Position = new(5, 0, 0);
        _game.Run(0.1f);
        train.Transform.Position = default;
        _game.Run(0.1f);
        // No frame is run after this, so the leaving has to be told at once. The wagon enters when
        // it stands at 2 and at 1, and is out of the zone at 11 and at 6.
        wagon.Object.Active = false;
        Assert.Equal("+wagon -wagon +wagon -wagon ", gate.Log);
        Assert.Equal("+zone -zone +zone -zone ", driver.Log);
    }

    sealed class Gate : Behaviour
    {
        public string Log { get; private set; } = "";

        protected override void WhenEntered(Collider c) => Log += $"+{c.Name} ";
        protected override void WhenLeft(Collider c) => Log += $"-{c.Name} ";
    }

    sealed class Near : IEqualityComparer<(float, float)>
    {
        public bool Equals((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.001f;
        /// <summary>
        /// Values that are nearly equal count as equal, so they must share a hash; a constant is
        /// the simple way to keep that rule.
        /// </summary>
        public int GetHashCode((float, float) of) => 0;
    }
}
