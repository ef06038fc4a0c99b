using Hollowmere.Models.Logistics;

namespace Hollowmere.CoreTests.Model;

public sealed class LogisticsTests
{
    const int WoolLine = 1;
    const int Wool = 105;

    [Fact]
    public void A_line_delivers_again_and_again_with_the_trains_on_it()
    {
        var game = new TestGame(
            ("trains", new TrainsSessionData { Trains = [new(1, 101), new(2, 102)] }),
            ("warehouse", new WarehouseSessionData { Level = 3, Articles = [new(Articles.Gold, 10_000)] }));
        var (tracks, trains, warehouse) =
            (game.Model.Get<LogisticsModel>(), game.Model.Get<TrainModel>(), game.Model.Get<WarehouseModel>());
        game.Do(new PurchaseTrackInput(WoolLine));
        game.Refuse(new PurchaseTrackInput(WoolLine));

        game.Refuse(new AssignToTrackInput(WoolLine, 2, 1), LogisticsErrors.SlotIsLocked);
        game.Do(new AssignToTrackInput(WoolLine, 1, 1));
        game.Refuse(new AssignToTrackInput(WoolLine, 1, 2), LogisticsErrors.SlotHasATrainAssigned);
        game.Refuse(new DispatchTrainToDestinationInput(1, 132), Models.Destinations.DestinationErrors.TrainNotSuitable);
        Assert.Equal(0, trains.CountEnRoute(ContentCategory.Any));

        game.Do(new ConfirmTrackInput(WoolLine));
        Assert.Null(trains.GetEarliestArrival(ContentCategory.Regular, out _));     // the trains of a logistics track never come home
        game.Pass(TimeSpan.FromMinutes(30) - TimeSpan.FromSeconds(1));
        game.Refuse(new CollectFromTrackInput(WoolLine));
        game.Pass(TimeSpan.FromSeconds(1));
        game.Do(new CollectFromTrackInput(WoolLine));

        int power = trains.StatCalculator.GetPower(trains.GetById(1)!);
        Assert.Equal(power, warehouse.GetAmount(Wool));
        Assert.Equal(power, tracks.Get(WoolLine)!.Amount);

        game.Refuse(new SpeedUpTrackInput(WoolLine));
        game.Refuse(new UnassignFromTrackInput(WoolLine, 1, 1));
        warehouse.Add(new Article(Articles.Gems, 100));
        game.Do(new SpeedUpTrackInput(WoolLine));
        game.Do(new UnassignFromTrackInput(WoolLine, 1, 1));
        game.Do(new CollectFromTrackInput(WoolLine));
        Assert.Equal(0, tracks.Get(WoolLine)!.Amount);
        game.Do(new DispatchTrainToDestinationInput(1, 132));
    }
}
