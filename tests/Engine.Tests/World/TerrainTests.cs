using System.Numerics;

namespace Engine.Tests;

public sealed class TerrainTests : IDisposable
{
    const string Scene = """
        <Scene>
          <Camera pos="0 300 0" rot="90 0 0" />
          <Land>
            <rivers width="20" line="-400,-60 0,-60 400,-60" />
            <coasts line="400,100 0,100 -400,100" />
            <hills at="0 0" height="12" radius="30" />
            <hills at="-40 20" height="9" radius="20" />
          </Land>
          <Track line="40,-200 40,0 40,200" />
          <Clearing pos="-40 0 20" area="30 20" />
          <Sprinkle things="tree" count="3000" area="300 300" clear="2" />
          <Sprinkle things="cow" count="400" area="300 300" clear="2" apart="3" seed="3" />
          <Sprinkle things="house" along="-60,40 0,40 60,40" every="25" beside="5" />
          <Sprinkle things="hut" along="-150,-90 -120,-90 -100,-70 -100,-40" every="12" beside="-9" />
          <Sprinkle things="hut" along="50,-90 80,-90 100,-70 100,-40" every="12" beside="9" />
        </Scene>
        """;

    readonly ContentFolder _content = new(
        ("models/palette.txt",
            string.Join('\n', "white meadow grass sand rock cliff snow ballast".Split(' ').Select(name => $"color {name} rgb=80A050"))),
        ("models/tree.model", "box size=1,3,1"), ("models/puff.model", "box size=1,1,1"),
        ("models/engine.model", "model smoke=0,3,0\nbox size=4,3,2"), ("models/house.model", "box size=4,3,2"),
        ("models/hut.model", "box size=4,3,2"), ("models/cow.model", "box size=1,1,2"), ("models/sleeper.model", "box size=0.5,0.1,2"),
        ("scenes/Map.xml", Scene));

    public TerrainTests()
    {
        Scenes.Load("Map");
        _content.Game.Run(0.1f);
        Assert.Empty(_content.Problems);
    }

    public void Dispose() => _content.Dispose();

    [Theory]
    [InlineData(0, -60, -10)]                                            // the middle of the river
    [InlineData(0, -40, 10)]
    [InlineData(0, -80, 10)]
    [InlineData(50, 130, -30)]                                           // out at sea
    [InlineData(600, 60, 40)]                                            // lines go on beyond their ends
    public void Land_and_water_part_at_the_bank(float x, float z, float shore)
    {
        var land = Land.Current!;
        Assert.Equal(shore, land.Shore(x, z), 0.5f);
        Assert.Equal(shore < 0, land.Height(x, z) < Land.WaterLevel + 0.01f);
    }

    [Fact]
    public void Hills_rise_away_from_the_water_and_keep_off_clearings()
    {
        Assert.Equal(12, Land.Current!.Height(4, -4), 1f);
        Assert.Equal(0, Land.Current.Height(-40, 20));
    }

    [Fact]
    public void A_train_inside_a_hill_shows_no_steam()
    {
        var engine = new SceneObject("engine").Add<Model>();
        engine.Mesh = Mesh.Find("engine");
        engine.Object.Add<Smoke>();
        var steams = new List<bool>();
        foreach (float x in (float[])[80, 4, 80])
        {
            engine.Transform.Position = new(x, 0, -4);
            _content.Game.Run(1);
            steams.Add(Standing("puff").Count > 0);
        }
        Assert.Equal([true, false, true], steams);
    }

    [Fact]
    public void Nothing_grows_on_tracks_in_water_or_where_something_stands()
    {
        var trees = Standing("tree");
        Assert.InRange(trees.Count, 1000, 2900);
        foreach (var at in trees)
        {
            Assert.True(Land.Current!.Shore(at.X, at.Z) > 2, $"{at} is in the water");
            Assert.False(MathF.Abs(at.X - 40) < 4, $"{at} is on the track");
            Assert.False(MathF.Abs(at.X + 40) < 17 && MathF.Abs(at.Z - 20) < 12, $"{at} is in the clearing");
        }
    }

    [Fact]
    public void Houses_stand_beside_their_lane_and_look_at_it()
    {
        var houses = Standing("house");
        Assert.Equal(5, houses.Count);
        Assert.All(houses, static at => Assert.Equal(35, at.Z, 0.1f));
        var front = Host.Current.Get<Scenery>().Batches.ToArray().Single(static batch => batch.Mesh.Name == "house").Visible[0];
        Assert.Equal(1, Vector3.Normalize(front.ToWorld(Vector3.UnitX) - front.Position).Z, 0.01f);
    }

    [Fact]
    public void Nothing_stands_in_its_neighbour()
    {
        var (trees, cows, huts) = (Standing("tree"), Standing("cow"), Standing("hut"));
        Assert.InRange(cows.Count, 20, 300);
        Assert.All(cows, cow => Assert.DoesNotContain(trees, tree => Vector2.Distance(new(tree.X, tree.Z), new(cow.X, cow.Z)) < 3));
        Assert.InRange(huts.Count, 8, 14);
        Assert.All(huts, hut => Assert.Single(huts, other => Vector3.Distance(hut, other) < 10.7f));
    }

    static List<Vector3> Standing(string mesh)
    {
        foreach (var batch in Host.Current.Get<Scenery>().Batches)
        {
            if (batch.Mesh.Name == mesh) return [.. batch.Visible.ToArray().Select(one => one.Position)];
        }
        return [];
    }
}
