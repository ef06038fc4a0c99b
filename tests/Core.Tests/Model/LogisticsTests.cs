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
        Assert.True(game.Run(new PurchaseTrackInput(WoolLine)));
        game.Refuse(new PurchaseTrackInput(WoolLine));

        game.Refuse(new AssignToTrackInput(WoolLine, 2, 1), LogisticsErrors.SlotIsLocked);
        Assert.True(game.Run(new AssignToTrackInput(WoolLine, 1, 1)));
        game.Refuse(new AssignToTrackInput(WoolLine, 1, 2), LogisticsErrors.SlotHasATrainAssigned);
        game.Refuse(new DispatchTrainToDestinationInput(1, 132), Models.Destinations.DestinationErrors.TrainNotSuitable);
        Assert.Equal(0, trains.CountEnRoute(ContentCategory.Any));

        Assert.True(game.Run(new ConfirmTrackInput(WoolLine)));
        Assert.Null(trains.GetEarliestArrival(ContentCategory.Regular, out _));     // the trains of a logistics track never come home
        game.Pass(TimeSpan.FromMinutes(30) - TimeSpan.FromSeconds(1));
        game.Refuse(new CollectFromTrackInput(WoolLine));
        game.Pass(TimeSpan.FromSeconds(1));
        Assert.True(game.Run(new CollectFromTrackInput(WoolLine)));

        int power = trains.StatCalculator.GetPower(trains.GetById(1)!);
        Assert.Equal(power, warehouse.GetAmount(Wool));
        Assert.Equal(power, tracks.Get(WoolLine)!.Amount);

        game.Refuse(new SpeedUpTrackInput(WoolLine));
        game.Refuse(new UnassignFromTrackInput(WoolLine, 1, 1));
        warehouse.Add(new Article(Articles.Gems, 100));
        Assert.True(game.Run(new SpeedUpTrackInput(WoolLine)));
        Assert.True(game.Run(new UnassignFromTrackInput(WoolLine, 1, 1)));
        Assert.True(game.Run(new CollectFromTrackInput(WoolLine)));
        Assert.Equal(0, tracks.Get(WoolLine)!.Amount);
        Assert.True(game.Run(new DispatchTrainToDestinationInput(1, 132)));
    }
}
