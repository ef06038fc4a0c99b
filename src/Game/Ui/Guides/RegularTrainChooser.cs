namespace Hollowmere.Ui;

/// <summary>Chooses trains for each line of the departure board, for players who don't want to do that one by one.</summary>
public sealed class RegularTrainChooser(PresentationContext context)
{
    const int DefaultCount = 3;

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();

    /// <summary>The number of trains that each line has.</summary>
    public int Count => context.Definitions.GetSetting("destination", GameSettingKey.PreferredTrainCount).Get(DefaultCount);

    /// <summary>Whether the player has any suitable train for the line.</summary>
    public bool CanServe(DestinationData line) => FindTrains().Exists(train => Fits(train, line));

    /// <summary>
    /// Chooses trains for these lines: first one for each line, the strongest for the line whose trips pay most, then a second one for each,
    /// until every line has its number of trains. All other lines keep theirs. A line for which no train is left shares the first trains of
    /// the others.
    /// </summary>
    public Dictionary<DestinationData, List<int>> Find(IReadOnlyList<DestinationData> lines)
    {
        var others = new List<DestinationData>();
        context.GetModel<IDestinationModel>().Get(others, one => !lines.Contains(one) && one.PreferredTrains is { Count: > 0 });
        var taken = others.SelectMany(static line => line.PreferredTrains!).ToHashSet();
        List<TrainData> all = [.. FindTrains().OrderBy(IsTaken).ThenByDescending(PowerOf)];
        List<TrainData> free = [.. all];
        var chosen = lines.ToDictionary(static line => line, static _ => new List<int>());
        var leaders = others.ConvertAll(FirstOf);
        var served = lines.OrderByDescending(BestFare).Where(line => Add(line, FindIdle(line))).ToList();
        for (int round = 1; round < Count; round++)
            foreach (var line in served) Add(line, FindOwn(line));
        foreach (var line in lines.Except(served))
        {
            var first = served.Select(FirstOf).Concat(leaders).OfType<TrainData>().Where(train => Fits(train, line));
            chosen[line].AddRange(first.Select(static train => train.InstanceId).Distinct());
        }
        return chosen;

        bool IsTaken(TrainData train) => taken.Contains(train.InstanceId);

        int BestFare(DestinationData line) => all.Where(train => Fits(train, line))
            .Select(train => _trains.GetArticleAmountByTripTarget(train, line)).DefaultIfEmpty().Max();

        TrainData? FirstOf(DestinationData line) =>
            (chosen.GetValueOrDefault(line) ?? line.PreferredTrains!).Select(_trains.GetById).OfType<TrainData>().MaxBy(PowerOf);

        // The other lines send their strongest train first, so the rest of their trains stand idle and can be used here
        TrainData? FindIdle(DestinationData line) => free.Find(train => !leaders.Contains(train) && Fits(train, line));
        TrainData? FindOwn(DestinationData line) => free.Find(train => !IsTaken(train) && Fits(train, line));

        bool Add(DestinationData line, TrainData? train)
        {
            if (train == null) return false;
            free.Remove(train);
            chosen[line].Add(train.InstanceId);
            return true;
        }
    }

    public void Choose(IReadOnlyList<DestinationData> lines)
    {
        foreach (var (line, trains) in Find(lines))
            if (trains.Count > 0) context.ProcessCommand(new StorePreferredTrainsInput(line.Definition.Id, [.. trains]));
    }

    /// <summary>Returns all trains but those of the logistics centre, which stay there.</summary>
    List<TrainData> FindTrains()
    {
        var trains = new List<TrainData>();
        _trains.GetTrains(trains, train => _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        return trains;
    }

    int PowerOf(TrainData train) => _trains.StatCalculator.GetBoostedPower(train);

    bool Fits(TrainData train, DestinationData line) =>
        TrainRequirementsEvaluator.IsMatch(line.Requirements, train, useBoosts: false, context.GameModel);
}
