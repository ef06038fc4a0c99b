namespace Hollowmere.Ui;

/// <summary>Finds the line and the engine whose upgrades make the most of the player's gold.</summary>
sealed class UpgradeGuide(PresentationContext context)
{
    /// <summary>
    /// If a line's next level pays for itself within this number of trips, it is better than the next level of any train.
    /// </summary>
    const int TripsToPayBack = 10;

    /// <summary>How much a train's next level earns with jobs and trips, relative to trips alone.</summary>
    const float WithJobs = 1.5f;

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();
    readonly List<FareTrip> _trips = new FareGuide(context).FindAll();

    int Gold => context.GetModel<IWarehouseModel>().GetAmount(Articles.Gold);

    /// <summary>Returns the line whose next level pays for itself soonest, among those that cost no more than this much gold.</summary>
    public DestinationData? FindLine(double gold)
    {
        float trips = Math.Max(TripsToPayBack, FindSteps().Select(TripsToPay).FirstOrDefault() / WithJobs);
        return _trips.GroupBy(static trip => trip.Line, static trip => trip.Train)
            .Select(line => (Line: line.Key, Price: PriceOf(line.Key), Gain: GainOf(line.Key) * line.Sum(PowerOf)))
            .Where(one => one.Price <= gold && one.Price <= one.Gain * trips)
            .OrderBy(static one => one.Price / one.Gain).Select(static one => one.Line).FirstOrDefault();
    }

    /// <summary>
    /// Returns the train whose next level earns most for its price. Null if the gold wouldn't pay for this many levels: it is saved then,
    /// and not spent on a lesser train.
    /// </summary>
    public TrainData? FindTrain(int steps = 1) => FindSteps().Select(static one => one.Train).FirstOrDefault() is { } train
        && PriceOf(train) * steps <= Gold ? train : null;

    /// <summary>
    /// Returns the train whose next level costs least for the power that it adds; null if the gold wouldn't pay for this many levels. That
    /// is best for new players: they earn with jobs, for which all trains are equal.
    /// </summary>
    public TrainData? FindCheapest(int steps)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trains.GetTrains(trains, train => _trains.IsUpgradeable(train, 1));
        return trains.MinBy(train => (float)PriceOf(train) / GainOf(train)) is { } best && PriceOf(best) * steps <= Gold ? best : null;
    }

    IEnumerable<FareTrip> FindSteps() =>
        _trips.Where(one => _trains.IsUpgradeable(one.Train, 1) && PriceOf(one.Train) <= Gold).OrderBy(TripsToPay);

    float TripsToPay(FareTrip one) => PriceOf(one.Train) / (float)(one.Line.RewardMultiplier * GainOf(one.Train));

    int PowerOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train);
    int GainOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train, train.Level + 1) - PowerOf(train);

    int PriceOf(TrainData train)
    {
        var price = new List<Article>();
        _trains.StatCalculator.TryGetUpgradePrice(train, price, 1);
        return GoldIn(price);
    }

    static int GainOf(DestinationData line) => line.LevelDefinition.Next?.Multiplier - line.LevelDefinition.Multiplier ?? 0;

    /// <summary>Returns the price of the line's next level; <see cref="int.MaxValue"/> if that isn't open yet.</summary>
    int PriceOf(DestinationData line)
    {
        line.GetDestinationState(context.GameModel, out _, out _, out bool canBeUpgraded);
        return canBeUpgraded && !line.IsTemporary && line.LevelDefinition.Next!.Price is { } price ? GoldIn(price) : int.MaxValue;
    }

    static int GoldIn(IEnumerable<Article> price) => price.Where(static one => one.Id == Articles.Gold).Sum(static one => one.Amount);
}
