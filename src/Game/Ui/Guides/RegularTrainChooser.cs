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
    /// Chooses trains for these lines: first one for each line, the strongest first, then a second one for each, until every line has its
    /// number of trains. All other lines keep theirs. If there are too few dispatchers or trains, the lines whose trips pay least share the
    /// first trains of better lines. With trains of their own, such lines could take the dispatchers from the better ones: a dispatcher
    /// would send off a train for five minutes, and have nothing to do for the rest of the night.
    /// </summary>
    public Dictionary<DestinationData, List<int>> Find(IReadOnlyList<DestinationData> lines)
    {
        var others = new List<DestinationData>();
        context.GetModel<IDestinationModel>().Get(others, one => !lines.Contains(one) && one.PreferredTrains is { Count: > 0 });
        var taken = others.SelectMany(static line => line.PreferredTrains!).ToHashSet();
        List<TrainData> all = [.. FindTrains().OrderBy(IsTaken).ThenByDescending(PowerOf)];
        List<TrainData> free = [.. all];
        var chosen = lines.ToDictionary(static line => line, static _ => new List<int>());
        var best = new List<DestinationData>();
        var leaders = others.ConvertAll(FirstOf);
        int dispatchers = context.GetModel<IDispatcherModel>().GetSlots(ContentCategory.Regular, context.ServerTime);
        foreach (var line in lines.Concat(others).OrderByDescending(BestFare))
        {
            if (best.Count == dispatchers) break;
            bool leaves = others.Contains(line) ? !best.Exists(one => FirstOf(one) == FirstOf(line)) : Add(line, FindIdle(line));
            if (leaves) best.Add(line);
        }
        for (int round = 1; round < Count; round++)
            foreach (var line in best.Intersect(lines)) Add(line, FindOwn(line));
        foreach (var line in lines.Except(best))
        {
            var first = best.Select(FirstOf).OfType<TrainData>().Where(train => Fits(train, line));
            chosen[line].AddRange(first.Select(static train => train.InstanceId).Distinct());
            if (chosen[line].Count == 0) Add(line, free.Find(train => Fits(train, line)) ?? all.Find(train => Fits(train, line)));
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
