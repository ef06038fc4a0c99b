namespace Hollowmere.Ui;

/// <summary>Knows which line and which engine make the most of the player's gold.</summary>
sealed class UpgradeGuide(PresentationContext context)
{
    /// <summary>A line's next level that earns its price in so many trips does better than any engine's.</summary>
    const int TripsToPayBack = 10;

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();

    int Dispatchers => context.GetModel<IDispatcherModel>().GetPermanentSlots(ContentCategory.Regular);

    /// <summary>The one whose next level is soonest paid back, among those that cost no more gold than that.</summary>
    public DestinationData? FindLine(double gold) => FindBoard()
        .Select(one => (one.Line, Price: PriceOf(one.Line), Gain: GainOf(one.Line) * PowerOf(one.Train)))
        .Where(one => one.Price <= gold && one.Price <= one.Gain * TripsToPayBack)
        .OrderBy(static one => one.Price / one.Gain).Select(static one => one.Line).FirstOrDefault();

    /// <summary>The one whose next step earns most for its price, among those for which the gold would pay so many.</summary>
    public TrainData? FindTrain(int steps = 1)
    {
        int gold = context.GetModel<IWarehouseModel>().GetAmount(Articles.Gold);
        return FindWorkers()
            .Where(one => _trains.IsUpgradeable(one.Train, 1) && PriceOf(one.Train) * steps <= gold)
            .OrderByDescending(one => one.Fare * GainOf(one.Train) / Math.Max(1f, PriceOf(one.Train)))
            .Select(static one => one.Train).FirstOrDefault();
    }

    /// <summary>Those who earn, with what they are paid for each point of power.</summary>
    List<(TrainData Train, int Fare)> FindWorkers()
    {
        var board = FindBoard();
        using var loan = ListPool<TrainData>.Get(out var others);
        _trains.GetTrains(others, train => train.Definition.ContentCategoryId == ContentCategory.Regular
            && _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack && !board.Exists(one => one.Train == train));
        int fare = board.Select(static one => one.Line.RewardMultiplier).DefaultIfEmpty().Min();
        return
        [
            .. board.Select(static one => (one.Train, one.Line.RewardMultiplier)),
            .. others.OrderByDescending(static train => train.Region).ThenByDescending(PowerOf)
                .Take(Dispatchers - board.Count)
                .Select(train => (train, fare)),
        ];
    }

    /// <summary>
    /// Each line of the departure board for which there is a dispatcher, with its best train; where none are chosen yet, the one that the
    /// board would choose.
    /// </summary>
    List<(TrainData Train, DestinationData Line)> FindBoard()
    {
        var calculator = new DestinationStateCalculator(context);
        var lines = calculator.FindLines().FindAll(line => !calculator.IsLocked(line));
        var proposed = new RegularTrainChooser(context).Find(lines.FindAll(static line => line.PreferredTrains is not { Count: > 0 }));
        var board = new List<(TrainData Train, DestinationData Line)>();
        foreach (var line in lines.TakeWhile(_ => board.Count < Dispatchers))
            if ((proposed.GetValueOrDefault(line) ?? line.PreferredTrains!).Select(_trains.GetById).OfType<TrainData>()
                .Where(train => !board.Exists(one => one.Train == train)).MaxBy(PowerOf) is { } best)
                board.Add((best, line));
        return board;
    }

    int PowerOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train);
    int GainOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train, train.Level + 1) - PowerOf(train);

    int PriceOf(TrainData train)
    {
        var price = new List<Article>();
        _trains.StatCalculator.TryGetUpgradePrice(train, price, 1);
        return GoldIn(price);
    }

    static int GainOf(DestinationData line) => line.LevelDefinition.Next?.Multiplier - line.LevelDefinition.Multiplier ?? 0;

    /// <summary>More than anybody has for a level that is not open yet.</summary>
    int PriceOf(DestinationData line)
    {
        line.GetDestinationState(context.GameModel, out _, out _, out bool canBeUpgraded);
        return canBeUpgraded && !line.IsTemporary && line.LevelDefinition.Next!.Price is { } price ? GoldIn(price) : int.MaxValue;
    }

    static int GoldIn(IEnumerable<Article> price) => price.Where(static one => one.Id == Articles.Gold).Sum(static one => one.Amount);
}
