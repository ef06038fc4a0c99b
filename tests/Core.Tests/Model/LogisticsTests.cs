using Hollowmere.Models.Logistics;

namespace Hollowmere.CoreTests.Model;

public sealed class LogisticsTests
{
    const int LogLine = 1;
    const int Logs = 101;

    [Fact]
    public void A_line_delivers_again_and_again_with_the_trains_on_it()
    {
        var game = new TestGame(
            ("trains", new TrainsSessionData { Trains = [new(1, 101), new(2, 102)] }),
            ("warehouse", new WarehouseSessionData { Level = 3, Articles = [new(Articles.Gold, 10_000)] }));
        var (tracks, trains, warehouse) =
            (game.Model.Get<LogisticsModel>(), game.Model.Get<TrainModel>(), game.Model.Get<WarehouseModel>());
        Assert.True(game.Run(new PurchaseTrackInput(LogLine)));
        game.Refuse(new PurchaseTrackInput(LogLine));

        game.Refuse(new AssignToTrackInput(LogLine, 2, 1), LogisticsErrors.SlotIsLocked);
        Assert.True(game.Run(new AssignToTrackInput(LogLine, 1, 1)));
        game.Refuse(new AssignToTrackInput(LogLine, 1, 2), LogisticsErrors.SlotHasATrainAssigned);
        game.Refuse(new DispatchTrainToDestinationInput(1, 132), Models.Destinations.DestinationErrors.TrainNotSuitable);
        Assert.Equal(0, trains.CountEnRoute(ContentCategory.Any));

        Assert.True(game.Run(new ConfirmTrackInput(LogLine)));
        Assert.Null(trains.GetEarliestArrival(ContentCategory.Regular, out _));     // its trains never come home
        game.Pass(TimeSpan.FromMinutes(30) - TimeSpan.FromSeconds(1));
        game.Refuse(new CollectFromTrackInput(LogLine));
        game.Pass(TimeSpan.FromSeconds(1));
        Assert.True(game.Run(new CollectFromTrackInput(LogLine)));

        int power = trains.StatCalculator.GetPower(trains.GetById(1)!);
        Assert.Equal(power, warehouse.GetAmount(Logs));
        Assert.Equal(power, tracks.Get(LogLine)!.Amount);

        game.Refuse(new SpeedUpTrackInput(LogLine));
        game.Refuse(new UnassignFromTrackInput(LogLine, 1, 1));
        warehouse.Add(new Article(Articles.Gems, 100));
        Assert.True(game.Run(new SpeedUpTrackInput(LogLine)));
        Assert.True(game.Run(new UnassignFromTrackInput(LogLine, 1, 1)));
        Assert.True(game.Run(new CollectFromTrackInput(LogLine)));
        Assert.Equal(0, tracks.Get(LogLine)!.Amount);
        Assert.True(game.Run(new DispatchTrainToDestinationInput(1, 132)));
    }
}
