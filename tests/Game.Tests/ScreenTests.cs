using Hollowmere.Models.Regions;
using Hollowmere.Presentation;
using Hollowmere.Ui;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class ScreenTests : IDisposable
{
    const int AlderVale = 1, Unbuilt = 5;

    readonly RunningGame _game = new();
    readonly List<OnScreenChangedEvent> _changes = [];

    public ScreenTests()
    {
        _game.Start();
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
        Assert.Equal((ScreenEnum.Station, ScreenEnum.LocalMap, true), (Screens.ActiveScreen, Screens.TargetScreen, Screens.IsTransition));
        _game.Until(() => _changes.Count == 1 && CurtainIsGone);
        Assert.Equal(new OnScreenChangedEvent(ScreenEnum.Station, ScreenEnum.LocalMap, AlderVale), _changes[0]);
        Assert.True(Ways.IsRegionActive(AlderVale));
        Assert.Same(Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()!.MainCamera!.Camera, Camera.Main);
        Assert.Equal(2, Screens.GetActiveScreens<ScreenBaseBehaviour>().Count());

        Ways.NavigateToRegion(Region(AlderVale));                        // he is there already
        bool arrived = false;
        Screens.ShowScreen(ScreenEnum.Station, new StationInitParameters { PostInitAction = () => arrived = true });
        _game.Until(() => _changes.Count == 2 && CurtainIsGone);
        Assert.True(arrived);
        Assert.Same(station, Camera.Main);
    }

    [Fact]
    public void A_region_that_cannot_be_loaded_leaves_the_player_where_he_is()
    {
        Ways.NavigateToRegion(Region(Unbuilt));
        _game.Until(static () => RunningGame.Find<ScreenTransitionPopup>()!.Transform.Object.GetInChildren<Text>() is { Name: "ErrorLabel" });
        _game.Device.Hands = static input => input.Left = true;
        _game.Until(() => CurtainIsGone);
        _game.Device.Hands = static input => input.Left = false;
        Assert.Empty(_changes);
        Assert.Equal(ScreenEnum.Station, Screens.ActiveScreen);

        Ways.NavigateToRegion(Region(AlderVale), UseTransition.No);
        Assert.Equal(ScreenEnum.LocalMap, Screens.ActiveScreen);
    }

    RegionDefinition Region(int id) => _game.Context.Definitions.Get<RegionDefinition>(id);
}
