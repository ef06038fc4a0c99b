using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Engine.Tests;

/// <summary>Tests the world that the game ships with, without drawing it.</summary>
public sealed class WorldTests : IDisposable
{
    static readonly string Content = typeof(WorldTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(attribute => attribute.Key == "Content").Value!;

    readonly HeadlessGame _game = Headless.Start(Content);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("115.8 70 77.5", "31 -123 0")]                           // the station
    [InlineData("143 130 135", "34 -117 0")]                             // from above, city and port
    public void The_station_keeps_to_its_budget(string from, string look)
    {
        Look(from, look);
        EngineObject.Clone(Assets.Load<SceneObject>("StationTown"));
        _game.Run(0.1f);
        var seen = Host.Current.Get<WorldPainter>();
        Assert.InRange(seen.DrawCalls, 20, 100);
        Assert.InRange(seen.Triangles, 50_000, 150_000);

        Assert.Equal(0, Garbage.Of(() => _game.Run(1)));
    }

    [Fact]
    public void Every_model_can_be_built_in_every_season_and_stays_small()
    {
        var meshes = Host.Current.Get<Meshes>();
        foreach (string season in (string[])["winter", "autumn", "summer"])
        {
            meshes.Season = season;
            Assert.All(meshes.Files.Names, name => Assert.InRange(Mesh.Find(name).Triangles, 1, 4000));
        }
    }

    [Fact]
    public void A_point_is_where_its_ray_goes()
    {
        var camera = Look("0 50 -80", "30 0 0");                         // along z, so x is to the right
        var (left, right) = (camera.ToScreen(new(-10, 0, 0)), camera.ToScreen(new(10, 0, 0)));
        Assert.True(left.X < 640 && right.X > 640 && left.Z > 0);
        Assert.True(camera.ToScreen(new(0, 5, 0)).Y > camera.ToScreen(default).Y);
        Assert.True(camera.ToScreen(new(0, 50, -200)).Z < 0);
        var ray = camera.Ray(new(right.X, right.Y));
        var ground = ray.At(-ray.Origin.Y / ray.Direction.Y);
        Assert.InRange(Vector3.Distance(ground, new(10, 0, 0)), 0, 0.01f);
        Assert.True(camera.Sees(new(default, Vector3.One)));
        Assert.False(camera.Sees(new(new(0, 0, -200), Vector3.One)));
    }

    [Fact]
    public void Copies_come_and_go_without_mixing_up_the_others()
    {
        Look("0 100 -100", "45 0 0");
        var models = new List<Model>();
        for (int i = 0; i < 40; i++)
        {
            var one = new SceneObject($"tree {i}").Add<Model>();
            one.Transform.Position = new(i, 0, 0);
            one.Mesh = Mesh.Find("tree");
            models.Add(one);
        }
        _game.Run(0.1f);
        for (int i = 0; i < 40; i += 3) EngineObject.Destroy(models[i].Object);
        models[1].Transform.Position += Vector3.UnitZ;                    // from now on, this one counts as a moving model
        _game.Run(0.1f);
        var standing = Host.Current.Get<Scenery>().Batches.ToArray()
            .SelectMany(batch => batch.Visible.ToArray()).Select(one => one.Position).ToList();
        Assert.Equal(
            models.Where(one => one.Alive()).Select(one => one.Transform.Position).OrderBy(at => at.X), standing.OrderBy(at => at.X));
    }

    [Fact]
    public void What_is_hidden_is_left_out_until_it_is_shown_again()
    {
        Look("0 100 -100", "45 0 0");
        new SceneObject("tree").Add<Model>().Mesh = Mesh.Find("tree");
        var seen = new List<int>();
        foreach (bool hidden in (bool[])[false, true, false])
        {
            Mesh.Find("tree").Hidden = hidden;
            _game.Run(0.1f);
            seen.Add(Host.Current.Get<WorldPainter>().DrawCalls);
        }
        Assert.Equal([1, 0, 1], seen);
    }

    /// <summary>Content that sets such a property would otherwise be accepted, and change nothing.</summary>
    [Theory]
    [InlineData("world", "world.frag")]
    [InlineData("water", "water.frag")]
    public void Every_property_of_a_shader_changes_the_picture(string shader, string fragment)
    {
        string folder = Path.Combine(Content, "../src/Engine.Desktop/shaders");
        string[] files = ["common.glsl", "world.vert", fragment];
        string code = string.Concat(files.Select(file => File.ReadAllText(Path.Combine(folder, file))));
        foreach (string name in ShaderProperties.Of(shader).Keys.Except(["_VertexColorMultiply"]))    // stored in each instance instead
            Assert.True(Regex.Count(code, $@"{name}\b") > 1, $"{shader} doesn't use {name}.");
    }

    static Camera Look(string from, string look)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = (Vector3)Values.Read(typeof(Vector3), from);
        camera.Transform.Euler = (Vector3)Values.Read(typeof(Vector3), look);
        return camera;
    }
}
