namespace Hollowmere.Ui;

/// <summary>Knows which engine makes the most of the player's gold.</summary>
sealed class UpgradeGuide(PresentationContext context)
{
    /// <summary>Whoever could pay so many steps of one engine has gold that piles up.</summary>
    const int StepsToSpare = 2;

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();

    /// <summary>The one whose next step earns most for its price; none while gold is scarce.</summary>
    public TrainData? FindBest()
    {
        int gold = context.GetModel<IWarehouseModel>().GetAmount(Articles.Gold);
        return FindWorkers()
            .Where(one => _trains.IsUpgradeable(one.Train, 1) && PriceOf(one.Train) * StepsToSpare <= gold)
            .OrderByDescending(one => one.Fare * GainOf(one.Train) / Math.Max(1f, PriceOf(one.Train)))
            .Select(static one => one.Train).FirstOrDefault();
    }

    /// <summary>
    /// The best train of each line of the departure board, with what the line pays for each point of its power; where none are chosen yet,
    /// the one that the board would choose. Dispatchers who are left send the best others of the newest region to jobs, which pay no less
    /// than the cheapest line.
    /// </summary>
    List<(TrainData Train, int Fare)> FindWorkers()
    {
        var calculator = new DestinationStateCalculator(context);
        var lines = calculator.FindLines().FindAll(line => !calculator.IsLocked(line));
        var proposed = new RegularTrainChooser(context).Find(lines.FindAll(static line => line.PreferredTrains is not { Count: > 0 }));
        var workers = new List<(TrainData Train, int Fare)>();
        foreach (var line in lines)
            if ((proposed.GetValueOrDefault(line) ?? line.PreferredTrains!).Select(_trains.GetById).OfType<TrainData>()
                .Where(IsOther).MaxBy(PowerOf) is { } best)
                workers.Add((best, line.RewardMultiplier));
        using var loan = ListPool<TrainData>.Get(out var others);
        _trains.GetTrains(others, train => train.Definition.ContentCategoryId == ContentCategory.Regular
            && _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack && IsOther(train));
        int fare = workers.Select(static one => one.Fare).DefaultIfEmpty().Min();
        return
        [
            .. workers,
            .. others.OrderByDescending(static train => train.Region).ThenByDescending(PowerOf)
                .Take(context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular) - workers.Count)
                .Select(train => (train, fare)),
        ];

        bool IsOther(TrainData train) => !workers.Exists(one => one.Train == train);
    }

    int PowerOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train);
    int GainOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train, train.Level + 1) - PowerOf(train);

    int PriceOf(TrainData train)
    {
        var price = new List<Article>();
        _trains.StatCalculator.TryGetUpgradePrice(train, price, 1);
        return price.Find(static one => one.Id == Articles.Gold).Amount;
    }
}
