namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class RegionMarkerTests
{
    static readonly Int2[] Windows = [new(1024, 768), new(1280, 720), new(2560, 1080), new(3840, 2160)];

    [Theory]
    [InlineData("pupil", 5)]
    [InlineData("young", 12)]
    [InlineData("trader", 20)]
    [InlineData("veteran", 31)]
    public void At_the_first_look_each_place_has_a_marker_that_nothing_covers(string player, int level)
    {
        using var game = new RunningGame(player: player);
        game.Start();
        var regions = game.Context.Definitions.Get<RegionDefinition>(
            one => one.ContentCategoryId == ContentCategory.Regular && one.LevelFrom <= level)!;
        foreach (var region in regions)
        {
            game.Context.ScreenNavigator.NavigateToRegion(region);
            game.Until(() => game.Context.ScreenNavigator.IsRegionActive(region.Id) && RunningGame.Find<ScreenTransitionPopup>() == null);
            foreach (var window in Windows)
            {
                game.Device.Size = window;
                game.Run(1);                                             // markers glide to their places
                Assert.All(FindMarkers(game), marker => AssertFree(marker, window));
            }
        }
    }

    static List<Marker> FindMarkers(RunningGame game)
    {
        var places = game.Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()!.ActiveRegionHandler!.Behaviour!.Locations;
        List<Marker> markers = [.. places.Select(static place => place.ShownMarker).OfType<Marker>()];
        Assert.NotEmpty(markers);
        return markers;
    }

    static void AssertFree(Marker marker, Int2 window)
    {
        const float touch = 1;
        var bounds = HudArea.BoundsOf(marker.Object.Rect!);
        string name = $"{marker.GetInChildren<Text>()?.Value} in {window.X}x{window.Y}";
        Assert.True(bounds.Min.X >= -touch && bounds.Min.Y >= -touch && bounds.Max.X <= window.X + touch && bounds.Max.Y <= window.Y + touch, name);
        List<Marker> markers = [];
        Scenes.GetAll(markers);
        List<HudArea> hud = [];
        Scenes.GetAll(hud);
        foreach (Component other in markers.Where(one => one != marker).Concat<Component>(hud))
            Assert.False(Overlap(bounds, HudArea.BoundsOf(other.Object.Rect!)), $"{name} and {other.Object.Path}");

        static bool Overlap(Rect one, Rect other) =>
            one.Min.X + touch < other.Max.X && other.Min.X + touch < one.Max.X
            && one.Min.Y + touch < other.Max.Y && other.Min.Y + touch < one.Max.Y;
    }
}
