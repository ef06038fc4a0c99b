/*
 * Plays the city at the station in a running game and compares the model's building data, the
 * presenter and the objects in the scene. A test starts the game, may then set level, gold and
 * buildings with Prepare, and goes on with scripted taps, direct calls to the presenter and
 * simulated time. Waits stand between an action and the check of its later effects. The helpers
 * look up model and scene at each use, so they also work after a restart.
 */
using System.Text.Json.Nodes;
using Hollowmere.Models.City;

namespace Hollowmere.GameTests;

/// <summary>The city at the station shows what the model has, and the server keeps it.</summary>
public sealed class CityTests : IDisposable
{
    readonly RunningGame _game = new();

    CityPresenter City => _game.Context.City;
    /// <summary>
    /// Single throws unless the model holds exactly one building, so this can be read only after
    /// the purchase has reached the model, and not in a test with two houses.
    /// </summary>
    CityLoopBuildingData House => _game.Context.GetModel<ICityLoopModel>().GetCityBuildings().Single();
    CityBuildingBehaviour Shown => City.ActiveBehaviour!.GetCityBuildingBehaviourByInstanceId(House.InstanceId)!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_house_is_built_where_the_player_points_and_a_move_can_be_taken_back()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 5), RunningGame.Owning(new Article(Articles.Gold, 300)));
        Assert.Equal([true, false, false], new[] { 1, 3, 5 }.Select(City.IsEmpty));        // owned, for sale, and not offered yet

        var camera = City.WorldHandler.GetStationCamera()!;
        camera.StartFollowing(new SceneObject("Train").Transform, CameraFollowOptions.None);
        _game.Run(2);
        var train = camera.Ground;
        _game.Play("tap \"City\"", "wait 2", "key Escape", "gone BuildingShopPopup", "wait 3");
        Assert.True(Vector3.Distance(train, camera.Ground) < 1);

        _game.Play("tap \"City\"", "until BuildingShopPopup");
        City.OnParcelClicked(2);
        _game.Play("key Escape", "gone BuildingShopPopup", "tap \"City\"", "until BuildingShopPopup");
        Assert.Equal(2, City.WorldHandler.LastSelectedParcel);
        // The offer is bought with parcel 1 chosen and pointed to parcel 2 only afterwards, so the
        // later click decides where the house is built.
        City.OnParcelClicked(1);
        _game.Play("tap BuildingOfferView/BuyButton", "until \"Build here\"");
        City.OnParcelClicked(2);
        _game.Run(1);
        // While a place is sought, the world's material loses saturation and the house keeps all
        // of it, so the house can't be drawn with that same material.
        Assert.True(Saturation(Host.Current.Get<WorldDefaults>().Material) < 1);
        Assert.Equal(1, Saturation(HouseOn(2).SharedMaterial));
        // Kept to show by reference that the model put up before the answer stays, and isn't
        // replaced when the data arrives.
        var promised = HouseOn(2);
        _game.Play("tap \"Build here\"", "gone BuildingPopup");
        Assert.False(City.IsEmpty(2));                                   // even before the server has answered
        _game.Until(() => _game.Context.GetModel<ICityLoopModel>().GetCityBuildings().Any());
        _game.Run(1);
        Assert.Same(promised, HouseOn(2));
        Assert.Equal((1, 1), (Saturation(Host.Current.Get<WorldDefaults>().Material), Saturation(HouseOn(2).SharedMaterial)));
        Assert.Equal((2, false), (House.ParcelNumber, _game.Context.Input.IsInteractionFilterActive()));

        // The zoom is noted before the move, since Cancel has to restore it together with the
        // parcel. The model already has parcel 1 when the button is tapped.
        camera.ZoomIn();
        float near = camera.ZoomDestination;
        MoveTo(1);
        _game.Play("tap CancelButton", "gone BuildingPopup");
        Assert.Equal((2, near), (House.ParcelNumber, camera.ZoomDestination));

        MoveTo(1);
        _game.Play("tap \"Done\"", "see Planning the next level");
        Assert.Equal(City.ActiveBehaviour!.GetParcelTransform(1)!.Position, Shown.Transform.Position);

        _game.Run(10);
        _game.Advance(TimeSpan.FromSeconds(1));
        _game.Restart();
        Assert.Equal((1, true), (House.ParcelNumber, City.IsEmpty(2)));
    }

    [Fact]
    public void The_locked_view_reaches_every_parcel_and_leaves_room_above_for_a_tall_house()
    {
        const float tall = 25;
        _game.Start();
        var (city, camera) = (City.ActiveBehaviour!, City.WorldHandler.GetStationCamera()!);
        foreach (var parcel in _game.Context.Definitions.Get<CityLoopParcelDefinition>()!)
        {
            var place = city.GetParcelTransform(parcel.Id)!;
            camera.EnableCustomTransform(city.CityCameraTransform, place);
            _game.Run(1.2f);
            // Shares of the screen, with 0.5 as the middle: the parcel must lie within 2% of the
            // middle across and between 35% and 50% up, and a point 25 units above it must stay
            // below the upper edge at 1.
            var (ground, roof) = (Share(place.Position), Share(place.Position + new Vector3(0, tall, 0)));
            Assert.True(
                ground.X is > 0.48f and < 0.52f && ground.Y is > 0.35f and < 0.5f && roof.Y < 1, $"{parcel.Id}: {ground} to {roof}");
        }

        Vector2 Share(Vector3 point)
        {
            // The position is divided by the size on each axis: (960, 432) on 1920 x 1080 gives
            // (0.5, 0.4).
            var onScreen = camera.Camera.ToScreen(point);
            return new Vector2(onScreen.X, onScreen.Y) / (Vector2)camera.Camera.Size;
        }
    }

    [Fact]
    public void Nobody_buys_a_parcel_with_the_gold_that_the_house_needs()
    {
        const int together = 840;
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = 5),
            ("city_loop", json => json["Buildings"] = new JsonArray(
                [.. new[] { 1, 2 }.Select(static parcel =>
                    new JsonObject { ["InstanceId"] = parcel, ["DefinitionId"] = 1, ["ParcelNumber"] = parcel, ["Level"] = 4 })])),
            RunningGame.Owning(new Article(Articles.Gold, together - 1)));
        _game.Play(
            "tap \"City\"", "tap BuildingOfferView/BuyButton", "see cost 840", "see 839/840", "tap ExpandButton", "until MiniShopPopup",
            "key Escape", "gone MiniShopPopup");
        // 839 + 1 covers the whole cost, so the shortage must vanish from the open popup and stay
        // away when it is opened afresh.
        _game.Models.Get<WarehouseModel>().Add(new Article(Articles.Gold, 1));
        _game.Play(
            "gone \"839/840\"", "gone \"840/840\"", "key Escape", "gone BuildingParcelPopup",
            "tap BuildingOfferView/BuyButton", "until BuildingParcelPopup", "see cost 840", "gone \"840/840\"");
    }

    [Fact]
    public void The_city_has_a_house_to_build_at_the_level_that_opens_a_region_before_its_houses()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 10), RunningGame.Owning(new Article(Articles.Gold, 300)));
        _game.Play("tap \"City\"", "see Coalmoor", "tap BuildingOfferView/BuyButton", "until \"Build here\"");
    }

    [Fact]
    public void The_panel_of_a_house_that_gets_another_look_goes_ahead_of_its_window()
    {
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = 12),
            ("city_loop", json => json["Buildings"] =
                new JsonArray(new JsonObject { ["InstanceId"] = 101, ["DefinitionId"] = 1, ["ParcelNumber"] = 1, ["Level"] = 4 })),
            RunningGame.Owning(new Article(Articles.Gems, 5000)));
        _game.Until(() => House.UpgradeTask != null);
        _game.Advance(TimeSpan.FromDays(1));
        Shown.OnBuildingClick();
        _game.Play(
            "tap UpgradeButton", "tap GemsButton", "until ConfirmationGemButton", "wait 0.5", "tap ConfirmationGemButton",
            "gone UpgradeButton");
        // Shortly after the button has gone, the window must still be open: the panel leaves first
        // and the window follows.
        _game.Run(0.2f);
        Assert.Equal(PopupState.Open, _game.Context.Popups.Peek()?.State);
        _game.Play("gone BuildingPopup", "until HudPanel");
        Assert.Equal((5, false), (House.Level, _game.Context.Input.IsInteractionFilterActive()));
    }

    static float Saturation(Material material) => material.GetFloat("_Saturation");

    /// <summary>
    /// Starts from the parcel in the scene, not from the model, so it also finds a house that the
    /// model doesn't have yet.
    /// </summary>
    Model HouseOn(int parcel) =>
        City.ActiveBehaviour!.GetParcelTransform(parcel)!.Object.GetInChildren<CityBuildingBehaviour>()!.Object.GetInChildren<Model>()!;

    /// <summary>
    /// Leaves the move undecided: the model has the new parcel, and the caller confirms with Done
    /// or takes it back with Cancel. The waits keep clicks out of running animations.
    /// </summary>
    void MoveTo(int parcel)
    {
        _game.Until(() => !Shown.IsPlayingAnyAnimation);
        Shown.OnBuildingClick();
        _game.Play("tap \"Move\"");
        _game.Until(() => !Shown.IsPlayingAnyAnimation);
        City.OnParcelClicked(parcel);
        _game.Until(() => !Shown.IsPlayingAnyAnimation);
        Assert.Equal(parcel, House.ParcelNumber);
    }
}
