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
    /// The best train of each line of the departure board, with what the line pays for each point of its power. Who has chosen none yet
    /// makes the most of his newest region's best, as many as he has dispatchers.
    /// </summary>
    List<(TrainData Train, int Fare)> FindWorkers()
    {
        var workers = new List<(TrainData Train, int Fare)>();
        foreach (var line in new DestinationStateCalculator(context).FindLines())
            if ((line.PreferredTrains ?? []).Select(_trains.GetById).OfType<TrainData>()
                .Where(train => !workers.Exists(one => one.Train == train)).MaxBy(PowerOf) is { } best)
                workers.Add((best, line.RewardMultiplier));
        if (workers.Count > 0) return workers;
        using var loan = ListPool<TrainData>.Get(out var all);
        _trains.GetTrains(all, train => train.Definition.ContentCategoryId == ContentCategory.Regular
            && _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        return
        [
            .. all.OrderByDescending(static train => train.Region).ThenByDescending(PowerOf)
                .Take(context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular)).Select(static train => (train, 0)),
        ];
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
