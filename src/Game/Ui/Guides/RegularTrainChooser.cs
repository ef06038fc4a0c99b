namespace Hollowmere.Ui;

/// <summary>Gives each line of the departure board trains of its own, for who does not want to choose them one by one.</summary>
public sealed class RegularTrainChooser(PresentationContext context)
{
    const int DefaultCount = 3;

    readonly ITrainModel _trains = context.GetModel<ITrainModel>();

    /// <summary>So many trains has each line.</summary>
    public int Count => context.Definitions.GetSetting("destination", GameSettingKey.PreferredTrainCount).Get(DefaultCount);

    /// <summary>Whether the player has any train for it.</summary>
    public bool CanServe(DestinationData line) => FindTrains().Exists(train => Fits(train, line));

    /// <summary>
    /// The strongest go first, one to each line, then a second one to each, until all have their number. Other lines keep theirs; only who
    /// would get none shares one, with them or with a line before it.
    /// </summary>
    /// <param name="lines">Those that come first are served first.</param>
    public Dictionary<DestinationData, List<int>> Find(IReadOnlyList<DestinationData> lines)
    {
        var others = new List<DestinationData>();
        context.GetModel<IDestinationModel>().Get(others, one => !lines.Contains(one));
        var taken = others.SelectMany(static line => line.PreferredTrains ?? []).ToHashSet();
        List<TrainData> all = [.. FindTrains().OrderBy(IsTaken).ThenByDescending(train => _trains.StatCalculator.GetBoostedPower(train))];
        List<TrainData> free = [.. all];
        var chosen = lines.ToDictionary(static line => line, static _ => new List<int>());
        for (int round = 0; round < Count; round++)
            foreach (var line in lines)
                if ((free.Find(train => (round == 0 || !IsTaken(train)) && Fits(train, line))
                    ?? (round == 0 ? all.Find(train => Fits(train, line)) : null)) is { } best)
                {
                    free.Remove(best);
                    chosen[line].Add(best.InstanceId);
                }
        return chosen;

        bool IsTaken(TrainData train) => taken.Contains(train.InstanceId);
    }

    public void Choose(IReadOnlyList<DestinationData> lines)
    {
        foreach (var (line, trains) in Find(lines))
            if (trains.Count > 0) context.ProcessCommand(new StorePreferredTrainsInput(line.Definition.Id, [.. trains]));
    }

    /// <summary>Those of the logistics centre stay there.</summary>
    List<TrainData> FindTrains()
    {
        var trains = new List<TrainData>();
        _trains.GetTrains(trains, train => _trains.GetRoute(train.InstanceId).RouteType != RouteCategory.LogisticsTrack);
        return trains;
    }

    bool Fits(TrainData train, DestinationData line) =>
        TrainRequirementsEvaluator.IsMatch(line.Requirements, train, useBoosts: false, context.GameModel);
}
