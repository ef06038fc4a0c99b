/*
 * Checks how looks of the water stack up and which load a wagon shows, in a headless game started
 * anew for each test.
 */
namespace Hollowmere.GameTests;

public sealed class SightTests : IDisposable
{
    const string Deep = "_WaterColorDeep";

    readonly HeadlessGame _game = Headless.Start(RunningGame.Content);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_water_wears_the_look_that_came_last_and_its_own_again()
    {
        var water = Host.Current.Get<WorldDefaults>().Water;
        var usual = water.GetColor(Deep);
        var season = Look(new(0.1f, 0.2f, 0.3f));
        var region = Look(new(0.4f, 0.5f, 0.6f));
        Assert.Equal(0.4f, water.GetColor(Deep).R);
        // The region's look came later and lies on top, so ending the season below it changes
        // nothing visible.
        season.Active = false;                                           // the season ends while the player is in the region
        Assert.Equal(0.4f, water.GetColor(Deep).R);
        region.Active = false;
        Assert.Equal(usual, water.GetColor(Deep));
        // Switched on again, the season counts as the latest look.
        season.Active = true;
        Assert.Equal(0.1f, water.GetColor(Deep).R);
    }

    /// <summary>
    /// The colour is compared only where a row names one; the flatcar rows check just the mesh.
    /// </summary>
    [Theory]
    [InlineData("flatcar", 104, "flatcar-load:2")]                       // stone is loaded in blocks
    [InlineData("flatcar", 0, "flatcar-load")]
    [InlineData("hopper", 111, "hopper-load", "sand")]
    public void A_wagon_shows_the_good_that_is_in_it(string wagon, int article, string load, string? color = null)
    {
        var made = EngineObject.Clone(Assets.Load<SceneObject>("WagonPrefabs/" + wagon));
        made.Get<UniversalWagonCargoSwitcher>()!.Switch(article);
        var cargo = made.Get<AIVehicleBehaviour>()!.Cargo!.Get<Model>()!;
        Assert.Equal(load, cargo.Mesh!.Name);
        if (color != null) Assert.Equal(Paint.Parse(color).Color, cargo.Paint2);
    }

    static SceneObject Look(Color deep)
    {
        // The colour is set while the object is inactive, so that the look already has it when
        // activation applies it to the water.
        var look = new SceneObject("Look") { Active = false };
        look.Add<Qorin_Water_Material_Config>().Values.Set(Deep, deep);
        look.Active = true;
        return look;
    }
}
