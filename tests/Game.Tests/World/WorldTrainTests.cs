using Hollowmere.Models.Destinations;
using Hollowmere.Models.Regions;
using Hollowmere.Models.Trains;
using Hollowmere.Ui;
using Hollowmere.World;

namespace Hollowmere.GameTests;

/// <summary>Trains in the real world of the game: what the model says is what one sees.</summary>
[Collection("game")]
public sealed class WorldTrainTests
{
    static readonly TimeSpan ShortTrip = TimeSpan.FromSeconds(31);

    [Fact]
    public void A_train_leaves_the_station_and_comes_back_to_be_unloaded()
    {
        using var game = new RunningGame();
        game.Start();
        var (train, destination) = Choose(game);
        var station = RunningGame.Find<PlayerTrainsManager>()!;
        game.Until(() => station.Get(train)?.Vehicles.Count > 1);
        var left = station.Get(train)!;

        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, destination));
        game.Until(() => station.Get(train) == null);
        game.Until(() => left.CurrentSpeed > 10);

        game.Advance(ShortTrip);
        game.Until(() => RunningGame.Find<TrainUnloadMarker>() != null);
        Assert.Equal(CargoState.Visible, station.Get(train)!.Cargo);
        RunningGame.Find<TrainUnloadMarker>()!.GetInChildren<Button>()!.Clicked.Raise();
        Assert.True(game.Context.GetModel<ITrainModel>().CanBeDispatched(train, game.Context.ServerTime));
        game.Until(() => RunningGame.Find<TrainUnloadMarker>() == null && station.Get(train) is { Cargo: CargoState.Hidden, Itinerary.CurrentTask: null });
    }

    [Fact]
    public void A_train_is_seen_on_its_way_through_the_region()
    {
        using var game = new RunningGame();
        game.Start();
        game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(1));
        game.Until(() => RunningGame.Find<TrainManagerBehaviour>() != null);
        var (train, destination) = Choose(game);
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, destination));
        var trains = RunningGame.Find<WorldTrainsBehaviour>()!;
        game.Until(() => trains.Get(train)?.TrainInstance!.Get<AITrainBehaviour>() is { Data: { Cargo: CargoState.Visible, State: VehicleState.Running } });
    }

    static (int Train, int Destination) Choose(RunningGame game)
    {
        var target = game.Context.Definitions.Get<DestinationDefinition>(static one => one.RegionId == 1)!
            .Select(one => game.Context.GetModel<IDestinationModel>().ById(one.Id)!).MinBy(static one => one.TravelDuration)!;
        return (game.Context.GetModel<ITrainModel>().GetSuitableTrainsForTripTarget(target, filterDispatchable: false, ordered: true)[0].InstanceId, target.Definition.Id);
    }
}
