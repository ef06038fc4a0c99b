/*
 * Sends the player between the station and the regions and checks where he arrives, what the
 * camera shows and which events are raised. A journey only begins with the call that orders it and
 * goes on while frames run. The tests therefore order it, run the game until the curtain is gone,
 * and look only then. Each test has its own started game and a list of the screen changes since
 * that start.
 */
namespace Hollowmere.GameTests;

public sealed class ScreenTests : IDisposable
{
    const int AlderVale = 1, Wheatlow = 5;

    readonly RunningGame _game = new();
    readonly List<OnScreenChangedEvent> _changes = [];

    public ScreenTests()
    {
        _game.Start();
        // Registered only after the start, so that the list counts the journeys of the test and
        // not the arrival in the station.
        _game.Context.EventAggregator.Register<OnScreenChangedEvent>(_changes.Add);
    }

    public void Dispose() => _game.Dispose();

    ScreenNavigatorManager Ways => _game.Context.ScreenNavigator;
    ScreenManager Screens => _game.Context.Screens;
    bool CurtainIsGone => RunningGame.Find<ScreenTransitionPopup>() == null;

    [Fact]
    public void The_player_travels_to_a_region_and_home_again()
    {
        var station = Camera.Main;
        Ways.NavigateToRegion(Region(AlderVale));
        // No frame has run since the order, so the station is still active although the curtain is
        // already down.
        Assert.Equal((ScreenEnum.Station, ScreenEnum.LocalMap, true), (Screens.ActiveScreen, Screens.TargetScreen, Screens.IsCurtainDown));
        _game.Until(() => _changes.Count == 1 && CurtainIsGone);
        Assert.Equal(new OnScreenChangedEvent(ScreenEnum.Station, ScreenEnum.LocalMap, AlderVale), _changes[0]);
        Assert.True(Ways.IsRegionActive(AlderVale));
        Assert.Same(Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()!.MainCamera!.Camera, Camera.Main);
        Assert.Equal(2, Screens.GetActiveScreens<ScreenBaseBehaviour>().Count());

        Ways.NavigateToRegion(Region(AlderVale));                        // the player is there already
        bool arrived = false;
        Screens.ShowScreen(ScreenEnum.Station, new StationInitParameters { PostInitAction = () => arrived = true });
        // A count of two also shows that the repeated order above raised no event.
        _game.Until(() => _changes.Count == 2 && CurtainIsGone);
        Assert.True(arrived);
        // It is the same camera object as before, so the station must survive the journey and not
        // be built anew.
        Assert.Same(station, Camera.Main);
    }

    [Fact]
    public void A_region_that_cannot_be_loaded_leaves_the_player_where_he_is()
    {
        var lost = Region(Wheatlow);
        // Gives the definition an asset name that doesn't exist, so that loading fails behind the
        // curtain.
        typeof(RegionDefinition).GetProperty(nameof(RegionDefinition.AssetNameRaw))!.SetValue(lost, "never_built");
        Ways.NavigateToRegion(lost);
        _game.Until(static () =>
            RunningGame.Find<ScreenTransitionPopup>()!.Transform.Object.GetInChildren<Text>() is { Name: "ErrorLabel" });
        // The error stays until the player presses, so the button is held until the curtain is
        // gone, and then released for the steps that follow.
        _game.Device.Hands = static input => input.Left = true;
        _game.Until(() => CurtainIsGone);
        _game.Device.Hands = static input => input.Left = false;
        Assert.Empty(_changes);
        Assert.Equal(ScreenEnum.Station, Screens.ActiveScreen);

        // Without a transition the screen changes within the call, so no frames are needed before
        // the check. It also shows that the failed journey doesn't block the next.
        Ways.NavigateToRegion(Region(AlderVale), UseTransition.No);
        Assert.Equal(ScreenEnum.LocalMap, Screens.ActiveScreen);
    }

    /// <summary>
    /// The delays, in seconds of game time, let the second order come at different moments of the
    /// first journey.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.65f)]
    [InlineData(0.7f)]
    public void Who_changes_his_mind_behind_the_curtain_comes_to_the_later_place(float after)
    {
        const int Coalmoor = 2, GreenSeam = 234;
        Ways.NavigateToRegion(Region(Wheatlow));
        _game.Run(after);
        Ways.NavigateToLocation(GreenSeam, LocationParameters.ZoomIn);
        _game.Until(() => CurtainIsGone);
        // The order named only the place; its region, another than the first goal, has to be found
        // from it.
        Assert.True(Ways.IsRegionActive(Coalmoor));
        Assert.True(Ways.ShowPlace(GreenSeam));
    }

    [Fact]
    public void A_region_shows_the_place_that_opens_and_its_small_station_leads_home_to_the_platforms()
    {
        var station = Screens.GetActiveScreens<IWorldScreen>().Single().MainCamera!;
        var platforms = station.Ground;
        // Moves the camera far from the platforms first. Otherwise the last check would pass even
        // if the way home left the camera where it was.
        station.StartFollowing(RunningGame.Find<World.BuildingParcelBehaviour>()!.Transform, CameraFollowOptions.None);
        _game.Run(2);
        Assert.True(Vector3.Distance(station.Ground, platforms) > 50);
        Ways.NavigateToRegion(Region(AlderVale));
        _game.Until(() => _changes.Count == 1 && CurtainIsGone);
        var definitions = _game.Context.Definitions;
        var place = definitions.Find<JobLocationDefinition>(static one => one.RegionId == AlderVale && one.UnlockedByRaw == "")!;
        int story = definitions.Get<JobTypeDefinition>()!.First(static one => one.HasLine).Id;
        // Raises the event by hand instead of playing a job. The place is one that needs no other
        // to unlock it, and the job type is one with a line.
        _game.Context.EventAggregator.Trigger(new JobEvents.OnJobRewarded(story, place.Id));
        _game.Until(static () => RunningGame.Find<WelcomePopup>() != null);
        Assert.Equal(place.NameLocaKey, RunningGame.Find<WelcomePopup>()!.Parameters.TextLocaKey);
        // The camera flight has to end before the station's marker is clicked.
        _game.Until(static () => !CinematicCamera.IsPlaying);

        RunningGame.Find<StationMarkerBehavior>()!.GetInChildren<Button>()!.Click();
        _game.Until(() => _changes.Count == 2 && CurtainIsGone);
        Assert.Equal(ScreenEnum.Station, Screens.ActiveScreen);
        Assert.True(Vector3.Distance(station.Ground, platforms) < 1);
    }

    [Theory]
    [InlineData(Regions.Station)]
    [InlineData(AlderVale)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_limits_of_a_camera_let_it_show_every_place(int region)
    {
        if (region != Regions.Station) Ways.NavigateToRegion(Region(region));
        _game.Until(() => CurtainIsGone);
        var rig = Screens.GetActiveScreens<IWorldScreen>().Single().MainCamera!;
        var places = RunningGame.FindAll<Component>().Where(static one => one is World.LocalMapLocationBehaviour or World.BuildingParcelBehaviour).ToList();
        // Needed because the check of all places would pass on an empty list.
        Assert.NotEmpty(places);
        Assert.All(places, place =>
        {
            // Zooming out first gives each place the same start, whatever the one before it left
            // behind.
            rig.ZoomOut();
            _game.Run(0.5f);
            rig.StartFollowing(place.Transform, CameraFollowOptions.ForceFullZoomIn);
            _game.Run(2);
            var at = rig.Camera.ToScreen(place.Transform.Position);
            // These bounds are the middle half of a picture of 1280 by 720. A camera stopped by
            // its limits would leave the place nearer to the edge.
            Assert.True(
                at.X is > 320 and < 960 && at.Y is > 180 and < 540, $"{place.Object.Path} at {place.Transform.Position} is seen at {at}");
        });
    }

    RegionDefinition Region(int id) => _game.Context.Definitions.Get<RegionDefinition>(id);
}
