/*
 * Plays the running game and compares what the station and the region show of a train with what
 * the train model says. A test usually picks trains with Choose or Fleet, sends them by a command,
 * and then waits with Until for the state that it expects. Convoys and train instances are fetched
 * early and kept in locals, because the lookups by train id give null once a train has left that
 * screen. Where collisions or jumps in speed matter, TrafficWatch runs the frames itself and
 * checks the vehicles after each one. Each test has a RunningGame of its own and disposes of it.
 */
using Hollowmere.Models.Destinations;
using Hollowmere.Models.Locations;
using Hollowmere.Models.UnlockedContents;

namespace Hollowmere.GameTests;

/// <summary>Tests the trains in the game's real world: what is seen agrees with the model.</summary>
public sealed class WorldTrainTests
{
    const int ForestSiding = 132, Timber = 101;

    /// <summary>
    /// Tests advance the clock by this after a dispatch and then expect the train back. It has to
    /// cover the trip to ForestSiding as well as the quickest one that Choose finds; if either took
    /// longer, the waits for the return would not be met in time.
    /// </summary>
    static readonly TimeSpan ShortTrip = TimeSpan.FromSeconds(31);

    [Fact]
    public void A_train_leaves_the_station_and_comes_back_to_be_unloaded()
    {
        using var game = new RunningGame();
        game.Start();
        var (train, destination) = Choose(game);
        var station = RunningGame.Find<PlayerTrainsManager>()!;
        game.Until(() => station.Get(train)?.Vehicles.Count > 1);
        // Kept because the station forgets the train as soon as it is out: Get then gives null,
        // while this object still tells the speed of the departing convoy.
        var left = station.Get(train)!;

        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, destination));
        game.Until(() => station.Get(train) == null);
        game.Until(() => left.CurrentSpeed > 10);

        game.Advance(ShortTrip);
        game.Until(() => RunningGame.Find<TrainUnloadMarker>() != null);
        Assert.Equal(CargoState.Visible, station.Get(train)!.Cargo);
        RunningGame.Find<TrainUnloadMarker>()!.GetInChildren<Button>()!.Clicked.Raise();
        // The model must free the train at once, before another frame runs. The marker, the cargo
        // and the itinerary may take some frames to follow, so these are waited for.
        Assert.True(game.Context.GetModel<ITrainModel>().CanBeDispatched(train, game.Context.ServerTime));
        game.Until(() => RunningGame.Find<TrainUnloadMarker>() == null
            && station.Get(train) is { Cargo: CargoState.Hidden, Itinerary.CurrentTask: null });
    }

    [Fact]
    public void A_train_leaves_the_station_with_the_goods_that_it_delivers()
    {
        using var game = new RunningGame(player: "trader");
        game.Start();
        var (station, trains) = (RunningGame.Find<PlayerTrainsManager>()!, game.Context.GetModel<ITrainModel>());
        // First throws if the trader has no such job, so the test depends on what this player's
        // saved game offers.
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First(static job => job.ArticleId == Timber && !job.JobType.IsDepletable);
        int train = trains.GetSuitableTrainsForTripTarget(job, filterDispatchable: false, ordered: true)[0].InstanceId;
        // A finished itinerary means that the train has come to rest at its platform. The pattern
        // is also false while Get still gives null, which makes the next line's use of the train
        // possible.
        game.Until(() => station.Get(train) is { Itinerary.IsFinished: true });
        var leaving = station.Get(train)!;

        game.Context.ProcessCommand(new DispatchTrainToJobInput(job.UniqueId, train, job.JobLocationId, new(Timber, job.GetRemainingAmount())));
        game.Until(() => leaving.CurrentSpeed > 10);

        // The engine at the head is skipped, as it carries no goods. A wagon without any cargo
        // object gives null here, and Assert.True rejects null just as it rejects false.
        Assert.All(leaving.Vehicles.Skip(1), static wagon => Assert.True(wagon.Get<AIVehicleBehaviour>()!.Cargo?.ActiveInTree));
        Assert.True(leaving.Vehicles.Count > TrainWagonSelector.MinWagonsCount);
    }

    [Fact]
    public void Trains_come_for_the_works_of_an_event_only_while_these_are_open()
    {
        const int ChocolateWorks = 25022;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        var (way, now) = (RunningGame.Find<AIUnlockAssignmentBehaviour>()!, game.Context.ServerTime);
        game.Models.Get<UnlockedContentModel>().Add(ChocolateWorks, now, now, triggerEvents: true);
        // Between this check and the last one the test changes nothing but the clock: the way is
        // closed right after the unlock and has to open once seven days have gone by.
        Assert.False(way.IsAvailable);
        game.Advance(TimeSpan.FromDays(7));
        game.Until(() => way.IsAvailable);
    }

    /// <summary>
    /// The list of trains lets the player unload a train and send it again while it is still rolling towards its platform.
    /// </summary>
    [Fact]
    public void A_train_unloaded_on_its_way_in_and_sent_again_waits_for_nobody()
    {
        using var game = new RunningGame();
        game.Start();
        var (station, convoys) = (RunningGame.Find<PlayerTrainsManager>()!, RunningGame.Find<ConvoyInstancesManager>()!);
        int train = Choose(game).Train;
        // Only the train comes from Choose; Send has its own destination, ForestSiding.
        Send(game, train);
        game.Until(() => station.Get(train) == null);
        game.Advance(ShortTrip);
        game.Until(() => station.Get(train) != null);
        var comingIn = station.Get(train)!;

        var complaints = new List<string?>();
        // Listens only from here until the old convoy is gone, so that messages from the start of
        // the game do not count.
        Log.Logger.Received += Hear;
        game.Context.ProcessCommand(new UnloadTrainInput(train));
        // The second dispatch follows the unloading without a frame in between, so the convoy that
        // is still rolling in has no time to reach its platform first.
        Send(game, train);
        game.Until(() => !convoys.GetAll().Contains(comingIn));
        Log.Logger.Received -= Hear;
        // Only messages that name this convoy by its id count. A message may be null, and the
        // comparison with true lets that pass.
        Assert.DoesNotContain(complaints, text => text?.Contains(comingIn.Id, StringComparison.Ordinal) == true);

        void Hear(string? text, string? trace, LogType type) => complaints.Add(text);
    }

    /// <summary>Otherwise the player would see the train leave the station just before it comes back there.</summary>
    [Fact]
    public void A_train_that_the_player_has_watched_in_the_region_has_left_the_station()
    {
        using var game = new RunningGame();
        game.Start();
        var station = RunningGame.Find<PlayerTrainsManager>()!;
        // Waits for the train to be complete at the station before leaving that screen, so that
        // the station has a train to show which the dispatch must then remove.
        game.Until(() => station.Get(Choose(game).Train)?.Vehicles.Count > 1);
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(() => RunningGame.Find<TrainManagerBehaviour>() is { ActiveAndEnabled: true });
        int train = Choose(game).Train;
        Send(game, train);
        // Nine seconds are well below the 31 of ShortTrip, so a train in sight at the station now
        // would be one that is still leaving, not one that has come back.
        game.Advance(TimeSpan.FromSeconds(9));
        game.Context.ScreenNavigator.NavigateToStation();
        game.Until(() => station.ActiveAndEnabled);
        Assert.Null(station.GetInSight(train));
    }

    [Fact]
    public void A_train_is_seen_and_heard_on_its_way_through_the_region()
    {
        using var game = new RunningGame();
        int train = SendInSight(game);
        var trains = RunningGame.Find<WorldTrainsBehaviour>()!;
        game.Until(() => trains.Get(train)?.TrainInstance!.Get<AITrainBehaviour>()
            is { Data: { Cargo: CargoState.Visible, State: VehicleState.Running } });
        // The sound is looked for separately, since its clip may be set some frames later than the
        // cargo and the state.
        game.Until(() =>
            trains.Get(train)?.TrainInstance!.Get<AITrainBehaviour>()!.MainPivot!.Object.Get<AudioSource>()!.Clip != null);
    }

    [Fact]
    public void A_train_comes_out_of_its_tunnel_with_its_shadow_and_at_another_speed()
    {
        using var game = new RunningGame();
        int train = SendInSight(game);
        var trains = RunningGame.Find<WorldTrainsBehaviour>()!;
        game.Until(() => trains.Get(train)?.TrainInstance?.GetInChildren<AITrainLocomotiveBehaviour>() != null);
        var instance = trains.Get(train)!.TrainInstance!;
        var body = instance.GetInChildren<AITrainLocomotiveBehaviour>()!.Object.GetInChildren<Model>()!;
        // Read before the tunnel, to be compared with the value after it.
        float speed = instance.Get<AITrainBehaviour>()!.Data.MaxSpeed;
        // Both waits are needed, in this order. The shadow has to go before its return means
        // anything; waiting only for a shadow could end at once, before the train has reached the
        // tunnel.
        game.Until(() => !body.Shadows);
        game.Until(() => body.Shadows);
        Assert.NotEqual(speed, instance.Get<AITrainBehaviour>()!.Data.MaxSpeed);
    }

    [Fact]
    public void A_train_sent_from_the_station_is_met_in_the_region()
    {
        using var game = new RunningGame();
        game.Start();
        var (train, _) = Choose(game);
        // The train is sent while the station is still on the screen, and the region is opened
        // only afterwards. It must therefore show a train whose departure it did not witness,
        // unlike in SendInSight.
        Send(game, train);
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(() => RunningGame.Find<WorldTrainsBehaviour>()!.Get(train) != null);
    }

    [Fact]
    public void Trains_that_leave_together_take_turns_at_the_points()
    {
        using var game = new RunningGame();
        game.Start();
        var (station, convoys) = (RunningGame.Find<PlayerTrainsManager>()!, RunningGame.Find<ConvoyInstancesManager>()!);
        int[] trains = Fleet(game);
        // Each train must stand at its platform before the first is sent; otherwise they would not
        // leave together, and Get could still give null below.
        game.Until(() => trains.All(train => station.Get(train) is { Itinerary.IsFinished: true }));
        var leaving = trains.Select(train => station.Get(train)!).ToList();

        foreach (int train in trains) Send(game, train);

        // Ends when none of the convoys that left exists any more. Only vehicles with X below 155
        // and Z above -148 are checked: one at X 160 and Z 0 is ignored.
        new TrafficWatch(static at => at is { X: < 155, Z: > -148 }).Until(() => !convoys.GetAll().Intersect(leaving).Any());
    }

    [Fact]
    public void Trains_follow_each_other_through_the_region_and_out_of_it()
    {
        using var game = StartInRegion();
        var (world, trains) = (RunningGame.Find<WorldTrainsBehaviour>()!, Fleet(game));
        foreach (int train in trains) Send(game, train);
        // Trains may appear one after the other, so their instances are collected only when the
        // last one has one.
        game.Until(() => trains.All(train => world.Get(train) != null));
        var running = trains.Select(train => world.Get(train)!.TrainInstance!).ToList();

        new TrafficWatch(static at => at.Z > -165).Until(() => !running.Exists(static train => train.Alive()));
    }

    /// <summary>Otherwise trains would still drive out for goods that are already in the warehouse.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_train_that_is_held_back_until_its_trip_is_over_stays_away(bool unloads)
    {
        using var game = StartInRegion();
        var (world, trains) = (RunningGame.Find<WorldTrainsBehaviour>()!, Fleet(game));
        foreach (int train in trains) Send(game, train);
        game.Until(() => trains.All(train => world.Get(train) != null));
        var all = trains.Select(train => world.Get(train)!.TrainInstance!.Get<AITrainBehaviour>()!).ToList();
        // As soon as one train moves, those that do not are the ones held back. The list is fixed
        // at this moment, so a train that sets out later stays in it and is caught by the last
        // check on IsUnderWay.
        game.Until(() => all.Exists(static train => train.IsUnderWay));
        var heldBack = all.FindAll(static train => !train.IsUnderWay);
        // With an empty list the checks below would pass without testing anything.
        Assert.NotEmpty(heldBack);

        // Ends the trips in the model while the trains are still waiting in the region.
        game.Advance(ShortTrip);
        if (unloads) foreach (int train in trains) game.Context.ProcessCommand(new UnloadTrainInput(train));

        game.Until(() => heldBack.TrueForAll(static train => !train.Alive()));
        Assert.DoesNotContain(heldBack, static train => train.IsUnderWay);
        game.Until(() =>
        {
            // Runs at each check of the wait, not just at its end: once the goods are unloaded, no
            // train that is still there may show any. Without unloading, this condition cannot
            // fail.
            Assert.False(unloads && all.Exists(static train => train.Alive() && train.Data.Cargo == CargoState.Visible));
            return !all.Exists(static train => train.Alive());
        });
    }

    /// <summary>Every train is unloaded and sent again as soon as it is back, while other trains pass through.</summary>
    [Theory]
    [InlineData(Regions.Station)]
    [InlineData(Regions.Station, "station/rework_enabled=0")]
    [InlineData(1)]
    [InlineData(2)]
    public void In_dense_traffic_no_train_touches_another(int region, string? setting = null)
    {
        using var game = new RunningGame(player: "veteran", setting: setting);
        game.Start();
        if (region != Regions.Station)
            game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(region));
        // Frames count only once the screen is there and the transition to it is over.
        game.Until(() => RunningGame.Find<NavigationManagerBehaviour>() is { ActiveAndEnabled: true }
            && RunningGame.Find<ScreenTransitionPopup>() == null);
        var (trains, fleet) = (game.Context.GetModel<ITrainModel>(), Fleet(game));
        // A lookup gives an empty sequence for a region without destinations, so a train of such a
        // region is simply not sent.
        var ways = game.Context.Definitions.Get<DestinationDefinition>()!.ToLookup(static way => way.RegionId);
        var watch = new TrafficWatch(static _ => true);
        for (int minute = 0; minute < 20; minute++)
        {
            foreach (int train in fleet)
            {
                // Unloading comes before the question whether the train can be sent, so that one
                // which is back sets out again in the same round.
                if (trains.RequireCollect(train) && trains.GetRoute(train).HasArrived(game.Context.ServerTime))
                    game.Context.ProcessCommand(new UnloadTrainInput(train));
                if (trains.CanBeDispatched(train, game.Context.ServerTime)
                    && ways[trains.GetById(train)!.Definition.Region].FirstOrDefault() is { } way)
                    game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, way.Id));
                // The minute is shared out among the trains, which therefore start one after the
                // other: with 5 trains, 12 seconds or about 120 long frames are watched after
                // each.
                watch.For(60f / fleet.Length);
            }
            game.Advance(TimeSpan.FromMinutes(1));
        }
    }

    [Fact]
    public void A_signal_is_raised_while_a_train_passes()
    {
        using var game = StartInRegion();
        var signal = RunningGame.FindAll<ResponsiveAnimationMachine>().Find(static one => one.Object.Name == "HarbourSignal")!;
        var arm = signal.Transform[1];
        Send(game, Fleet(game)[0]);
        // Forward.Y is the sine of the arm's slope: 0.7 is about 44 degrees above the level, and
        // below 0.01 the arm is level or hangs. The raised arm has to be seen first, since the
        // second condition may already hold before the train comes.
        game.Until(() => !signal.IsEmpty && arm.Forward.Y > 0.7f);
        game.Until(() => signal.IsEmpty && arm.Forward.Y < 0.01f);
    }

    [Fact]
    public void Crows_fly_up_before_a_train_and_settle_behind_it()
    {
        using var game = StartInRegion();
        var crows = RunningGame.Find<CollisionAnimationBehaviour>()!;
        var seen = new List<Model>();
        Send(game, Fleet(game)[0]);
        // The state of the birds is read from the names of their meshes. SetEquals wants one name
        // for the whole flock, so neither a mixture nor an empty set ends a wait.
        game.Until(() => Meshes().SetEquals(["gull"]));
        game.Until(() => Meshes().SetEquals(["crow"]));

        HashSet<string> Meshes()
        {
            seen.Clear();
            crows.GetAllInChildren(seen);
            return [.. seen.Select(static one => one.Mesh!.Name)];
        }
    }

    [Fact]
    public void Every_place_of_the_tables_is_on_its_map()
    {
        using var game = new RunningGame();
        game.Start();
        foreach (var places in game.Context.Definitions.Get<LocationDefinition>()!.GroupBy(static place => place.RegionId))
        {
            // The station's map is taken from the running scene, that of any other region from its
            // prefab, so no region has to be visited.
            var map = places.Key == Regions.Station ? RunningGame.Find<StationReworkBehaviour>()!.Object
                : Assets.Find<SceneObject>($"RegionPrefabs/{game.Context.Definitions.Get<RegionDefinition>(places.Key).AssetName}");
            if (map == null) continue;                                   // a region that is only announced
            var shown = new List<LocalMapLocationBehaviour>();
            // Includes inactive places, as a location that is still hidden from the player is on
            // the map too.
            map.GetAllInChildren(shown, inactive: true);
            // Checks one direction only: a place on the map that the tables lack is no failure.
            Assert.Empty(places.Select(static place => place.Id).Except(shown.Select(static place => place.LocationId)));
        }
    }

    /// <summary>
    /// Returns with the region's train manager active, so that trains can be sent at once. The
    /// caller owns the game and has to dispose of it.
    /// </summary>
    static RunningGame StartInRegion()
    {
        var game = new RunningGame();
        game.Start();
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(static () => RunningGame.Find<TrainManagerBehaviour>() is { ActiveAndEnabled: true });
        return game;
    }

    /// <summary>
    /// Gives the ids of the player's trains, whether or not they can be sent now, since the filter
    /// accepts each one.
    /// </summary>
    static int[] Fleet(RunningGame game)
    {
        var all = new List<TrainData>();
        game.Context.GetModel<ITrainModel>().GetTrains(all, static _ => true);
        return [.. all.Select(static train => train.InstanceId)];
    }

    /// <summary>Sends a train from the station while the player looks at the region.</summary>
    static int SendInSight(RunningGame game)
    {
        // Starts the game itself, so the caller passes one that is not started yet.
        game.Start();
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(() => RunningGame.Find<TrainManagerBehaviour>() != null);
        var (train, destination) = Choose(game);
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, destination));
        return train;
    }

    static void Send(RunningGame game, int train) => game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, ForestSiding));

    /// <summary>
    /// Takes the destination of region 1 with the shortest travel time and the first train in order
    /// that suits it. Trains that cannot be dispatched at the moment count as well, so it also
    /// gives an answer while trains are away. It fails if the region has no destination or no train
    /// suits.
    /// </summary>
    static (int Train, int Destination) Choose(RunningGame game)
    {
        var target = game.Context.Definitions.Get<DestinationDefinition>(static one => one.RegionId == 1)!
            .Select(one => game.Context.GetModel<IDestinationModel>().ById(one.Id)!).MinBy(static one => one.TravelDuration)!;
        return (
            game.Context.GetModel<ITrainModel>()
                .GetSuitableTrainsForTripTarget(target, filterDispatchable: false, ordered: true)[0].InstanceId,
            target.Definition.Id);
    }
}
