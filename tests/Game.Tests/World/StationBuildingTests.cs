/*
 * Plays through the station's buildings: factories, logistics centre, dock, passenger station and
 * fountain, and the choice of trains for the dispatchers. Most tests start a game with a prepared
 * player, change a model or let time pass, and wait until the scene shows the result. The tests of
 * the train choice compare the states that DestinationStateCalculator gives after
 * RegularTrainChooser has run. ChooseForAll and Below are shared helpers, one for choosing trains
 * for the open lines and one for finding a named component.
 */
using System.Text.Json.Nodes;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Dispatchers;
using Hollowmere.Models.Factories;
using Hollowmere.Models.Ships;

namespace Hollowmere.GameTests;

/// <summary>Tests the buildings at the station.</summary>
public sealed class StationBuildingTests
{
    const int Sawmill = 1;

    [Fact]
    public void A_new_player_sees_the_first_factory_and_learns_when_it_opens()
    {
        using var game = new RunningGame();
        game.Start();
        game.Play("until LockedMarker", "tap Sawmill/Site", $"see {"GUI078".Translate(3)}");
    }

    [Fact]
    public void A_factory_that_is_taken_over_is_built_behind_a_scaffolding()
    {
        using var game = new RunningGame();
        game.Start();
        var works = RunningGame.Find<FactoriesManager>()!.GetTransform(Sawmill)!.Get<FactoryBuildingBehaviour>()!;
        Assert.False(works.IsBuilt);

        // Only the model is changed; the building in the scene has to follow by itself.
        game.Models.Get<FactoryModel>().AcquireFactory(Sawmill);

        // Waiting for the scaffolding first proves that it appeared at all. The second wait alone
        // would also pass if the building were simply there.
        game.Until(() => RunningGame.Find<ScaffoldingAnimationBehaviour>() != null);
        game.Until(() => works.IsBuilt && RunningGame.Find<ScaffoldingAnimationBehaviour>() == null);
        Assert.NotNull(RunningGame.Find<FactoryMarker>());
    }

    [Fact]
    public void The_works_of_an_event_are_built_behind_a_scaffolding_when_it_begins()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var parcel = RunningGame.Find<EventFactoryParcelBehaviour>()!;
        Assert.Null(parcel.FactoryData);

        game.Advance(TimeSpan.FromDays(6.5));                            // it is announced
        game.Run(2);
        game.Advance(TimeSpan.FromDays(0.5));

        // Ends as soon as either shows up. If the factory came without a scaffolding, the wait
        // would end too and the next line would fail.
        game.Until(() => parcel.GetInChildren<ScaffoldingAnimationBehaviour>() != null || parcel.FactoryData != null);
        Assert.Null(parcel.FactoryData);
        game.Until(() => parcel.FactoryData != null && parcel.GetInChildren<ScaffoldingAnimationBehaviour>() == null);
    }

    [Fact]
    public void Goods_of_an_old_track_wait_at_the_logistics_centres_site_also_after_a_journey()
    {
        using var game = new RunningGame();
        game.Start();
        // Level 18 and one stored track, with 5 as its amount and one train dispatched, are the
        // state under which the sign is expected.
        game.Prepare(
            ("player", json => json["PlayerLevel"] = 18),
            ("logistics_tracks",
                json => json["Tracks"] = new JsonArray(new JsonObject { ["Id"] = 1, ["Amount"] = 5, ["DispatchedTrains"] = 1 })));
        game.Until(HasSign);

        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1), UseTransition.No);
        // The sign has to be gone first, or the last wait could be met by the old one before the
        // journey back has happened.
        game.Until(() => !HasSign());
        game.Context.ScreenNavigator.NavigateToStationWithoutTransition();
        game.Until(HasSign);

        // The building must be active as well as marked, so the sign does not count while the
        // player is in a region.
        bool HasSign() => RunningGame.Find<LogisticsCenterBuilding>() is { ActiveAndEnabled: true } site
            && game.Context.Markers.ActiveBehaviour!.Find(site.MarkerLocation) is SimpleMarker;
    }

    [Fact]
    public void The_station_shows_who_wants_to_travel_and_what_waits_for_ships()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        Assert.Equal(3, Below<MeshSwitcherBehaviour>(RunningGame.Find<LocalMapRegionBehaviour>()!, "Travellers").Index);

        var dock = RunningGame.Find<DockBuilding>()!;
        var goods = Below<Transform>(dock, "Goods").Object;
        Assert.True(goods.Active);
        game.Context.EventAggregator.Trigger(new ContractEvents.OnContractAccepted(game.Context.GetModel<IShipModel>().Current()!.Id));
        // The dock is inactive for the 240 seconds, so the time has to count without it. The goods
        // are still missing then and are back after 60 more, 300 in all.
        dock.Object.Active = false;                                      // the player leaves the station
        game.Advance(TimeSpan.FromSeconds(240));
        dock.Object.Active = true;
        game.Run(1);
        Assert.False(goods.Active);
        game.Advance(TimeSpan.FromSeconds(60));
        game.Run(1);
        Assert.True(goods.Active);
    }

    /// <summary>
    /// Several lines can be ready with the same train, so one row is kept for each train. There
    /// must be as many as dispatchers, and the shortest of these trips must last at least as long
    /// as the longest of the remaining lines.
    /// </summary>
    [Fact]
    public void No_dispatcher_of_the_night_sends_a_train_off_for_five_minutes()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var (lines, dispatchers) = ChooseForAll(game.Context);
        var rows = new DestinationStateCalculator(game.Context).GetStates(lines);
        var best = rows.Where(static row => row.State == DestinationState.Ready).DistinctBy(static row => row.Train)
            .Select(static row => row.Data).ToList();
        Assert.Equal(dispatchers, best.Count);
        Assert.True(best.Min(static line => line.TravelDuration) >= lines.Except(best).Max(static line => line.TravelDuration));
        Assert.DoesNotContain(rows, static row => row.State == DestinationState.NoTrainsAssigned);
    }

    [Fact]
    public void A_line_whose_only_train_serves_a_better_one_keeps_no_dispatcher_from_the_others()
    {
        using var game = new RunningGame(player: "pauper");
        game.Start();
        var (lines, dispatchers) = ChooseForAll(game.Context);
        // The first preferred trains must be as many different ones as there are dispatchers; a
        // train preferred by two lines counts once.
        Assert.Equal(dispatchers, lines.Select(static line => line.PreferredTrains![0]).Distinct().Count());
    }

    [Fact]
    public void Two_new_lines_whose_trains_all_serve_another_one_get_one_each()
    {
        const int MereHalt = 331, CoastExpress = 333, BeachSpecial = 338;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var (context, chooser) = (game.Context, new RegularTrainChooser(game.Context));
        var lines = new[] { CoastExpress, BeachSpecial, MereHalt }.Select(id => context.GetModel<IDestinationModel>().ById(id)!).ToList();
        // Leaves three trains of the first line free and sends the others to a logistics track, so
        // three lines have to share three trains.
        foreach (var train in context.GetManager<TripPresenter>()!.GetTrainsFor(lines[0]).Skip(3))
            game.Models.Get<TrainModel>().SetRoute(train.InstanceId, TrainRoute.FromLogisticsTrack(1));
        // The order matters: MereHalt chooses alone and can take trains that the other two lines
        // need. The second call must still end with a different train for each line.
        chooser.Choose(lines[2..]);
        chooser.Choose(lines[..2]);
        Assert.Equal(3, new DestinationStateCalculator(context).GetStates(lines).Select(static row => row.Train).Distinct().Count());
    }

    [Fact]
    public void The_station_says_when_passengers_wait_again()
    {
        int[] limited = [137, 233, 333];
        using var game = new RunningGame(player: "veteran");
        game.Start();
        Assert.False(Below<UiRect>(RunningGame.Find<PassengerStationMarker>()!, "Label").Object.Active);

        string later = game.Context.ServerTime.AddHours(2).ToString("O", CultureInfo.InvariantCulture);
        game.Prepare(("destinations", json =>
        {
            var all = json["Destinations"]!.AsArray();
            // Old entries of these lines are removed before new ones are added, so that each line
            // appears once.
            all.RemoveAll(one => limited.Contains((int)one!["DefinitionId"]!));
            foreach (int id in limited)
                all.Add(new JsonObject
                {
                    ["DefinitionId"] = id, ["LocationId"] = id, ["Level"] = 1, ["TrainLimitCount"] = 0, ["TrainLimitRefreshesAt"] = later
                });
        }));
        // With these lines out of trains for two hours, the others can still be served, so the
        // label stays hidden.
        Assert.False(Below<UiRect>(RunningGame.Find<PassengerStationMarker>()!, "Label").Object.Active);

        var board = new DestinationStateCalculator(game.Context);
        new RegularTrainChooser(game.Context).Choose(board.FindLines());
        // Fixed before the first trains leave, because both rounds have to go to the same halts,
        // whatever their state is by then.
        var halts = board.GetStates(board.FindLines())
            .FindAll(static line => line.State == DestinationState.Ready).ConvertAll(static line => line.Data);
        SendOneToEach();
        game.Until(() => Below<UiRect>(RunningGame.Find<PassengerStationMarker>()!, "Label").Object.Active);
        // The trains at the halts are the first to come back.
        Assert.Matches("^[45]m", Below<Text>(RunningGame.Find<PassengerStationMarker>()!, "Text").Value);

        // The first trains had 4 to 5 minutes left. After 3 and 3 more they are back, while those
        // sent in between still have a minute or two to go.
        game.Advance(TimeSpan.FromMinutes(3));
        SendOneToEach();
        game.Advance(TimeSpan.FromMinutes(3));                           // the first trains can be unloaded, the second are still out
        game.Until(() => !Below<UiRect>(RunningGame.Find<PassengerStationMarker>()!, "Label").Object.Active);

        // Sends to each halt the first train whose command passes validation. The check runs after
        // the trip before was processed, so a train just sent is not offered again, and First
        // throws if none is left.
        void SendOneToEach()
        {
            var fleet = new List<TrainData>();
            game.Context.GetModel<ITrainModel>().GetTrains(fleet);
            foreach (var halt in halts)
                game.Context.ProcessCommand(fleet
                    .Select(train => new DispatchTrainToDestinationInput(train.InstanceId, halt.Definition.Id))
                    .First(trip => !game.Context.ValidateCommand(trip).IsFail));
        }
    }

    [Fact]
    public void A_fountain_plays_another_way_with_each_tap_but_not_two_at_once()
    {
        using var game = new RunningGame();
        game.Start();
        var fountain = RunningGame.Find<InteractiveSwitcherBehaviour>()!;
        var water = fountain.GetInChildren<MeshSwitcherBehaviour>()!;
        List<int> seen = [];
        for (int i = 0; i < water.Meshes.Count; i++)
        {
            // The second tap comes while the water is still playing and must be ignored. With
            // three meshes, starting from 0, one step per round gives 1, 2, 0; two steps would
            // give 2, 1, 0.
            fountain.OnPointerClick(new());
            fountain.OnPointerClick(new());
            seen.Add(water.Index);
            game.Run(1.1f);
        }
        Assert.Equal([1, 2, 0], seen);
    }

    /// <summary>Chooses trains for all open lines, of which there are more than dispatchers.</summary>
    static (List<DestinationData> Lines, int Dispatchers) ChooseForAll(PresentationContext context)
    {
        var board = new DestinationStateCalculator(context);
        var lines = board.FindLines().FindAll(line => !board.IsLocked(line));
        int dispatchers = context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular);
        // With enough dispatchers for all lines there would be nothing to choose, and the tests
        // built on this would prove nothing.
        Assert.True(lines.Count > dispatchers);
        new RegularTrainChooser(context).Choose(lines);
        return (lines, dispatchers);
    }

    /// <summary>
    /// Searches inactive objects too, since the callers also ask for hidden labels and goods.
    /// Single throws if the name is missing or occurs twice among components of that type.
    /// </summary>
    static T Below<T>(Component above, string name) where T : Component
    {
        var all = new List<T>();
        above.GetAllInChildren(all, inactive: true);
        return all.Single(one => one.Name == name);
    }
}
