namespace Hollowmere.Presentation;

/// <summary>The trains of one region: the player's own, and the kinds that they don't own.</summary>
public sealed partial class TrainPresenter
{
    readonly Dictionary<int, CompositeTrainData> _regionalTrains = [];
    readonly Dictionary<int, int> _trainCountByDefinition = [];
    readonly List<CompositeTrainData> _sortedTrains = [];
    readonly HashSet<int> _ownedTrains = [];

    /// <summary>The listed trains. The presenter changes this list, so copy what you keep.</summary>
    public IReadOnlyList<CompositeTrainData> SortedTrains => _sortedTrains;

    /// <summary>The ordering of the region whose trains are listed, not the region's id; 0 for none.</summary>
    public int Region { get; private set; }
    public TrainFilter Filter { get; private set; }

    public void InitRegionalTrains(int region, TrainFilter filter)
    {
        Clear();
        (Region, Filter) = (region, filter);
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trainModel.GetTrains(trains, train => train.Region == region);
        foreach (var kind in trains.GroupBy(static train => train.DefinitionId)) AddOwned(kind.Key, kind);
        if (!filter.DuplicateOnly) AddMissing();
        _sortedTrains.Sort();
    }

    /// <summary>Lists a train before those that are as strong and as rare.</summary>
    public void ListBeforeEquals(CompositeTrainData train)
    {
        int first = _sortedTrains.FindIndex(
            one => (one.Train == null, one.Power, one.Rarity) == (train.Train == null, train.Power, train.Rarity));
        if (_sortedTrains.Remove(train)) _sortedTrains.Insert(first, train);
    }

    public void RefreshRegionalTrains() => InitRegionalTrains(Region, Filter);

    public void Clear()
    {
        (Region, Filter) = (0, TrainFilter.Empty);
        _regionalTrains.Clear();
        _trainCountByDefinition.Clear();
        _sortedTrains.Clear();
        _ownedTrains.Clear();
    }

    public bool TryGetTrain(int instanceId, out CompositeTrainData train) => _regionalTrains.TryGetValue(instanceId, out train);

    /// <summary>Returns how many of the player's trains in this region another filter would list.</summary>
    public int CountOwned(TrainFilter filter)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        _trainModel.GetTrains(trains, train => train.Region == Region);
        return trains.GroupBy(static train => train.Definition)
            .Select(static kind => (Definition: kind.Key, Count: kind.Count()))
            .Where(kind => filter.Admits(kind.Definition, kind.Count))
            .Sum(static kind => kind.Count);
    }

    /// <summary>Returns how many trains of a kind are listed.</summary>
    public int GetTrainCount(int definitionId) => _trainCountByDefinition.GetValueOrDefault(definitionId);

    void AddOwned(int definitionId, IEnumerable<TrainData> kind)
    {
        _ownedTrains.Add(definitionId);
        var definition = Context.Definitions.Get<TrainDefinition>(definitionId);
        TrainData[] trains = [.. kind.OrderByDescending(static train => train.Level)];
        if (!Filter.Admits(definition, trains.Length)) return;
        for (int i = 0; i < trains.Length; i++)
        {
            var entry = new CompositeTrainData(
                definitionId, definition.RarityId, _trainModel.StatCalculator.GetBoostedPower(trains[i]), i, trains[i]);
            _sortedTrains.Add(entry);
            _regionalTrains[trains[i].InstanceId] = entry;
        }
        _trainCountByDefinition[definitionId] = trains.Length;
    }

    void AddMissing()
    {
        int region = Region;
        foreach (var definition in Context.Definitions.Get<TrainDefinition>(train => train.Region == region) ?? [])
        {
            if (_ownedTrains.Contains(definition.Id) || !Filter.Admits(definition)) continue;
            _sortedTrains.Add(new(definition.Id, definition.RarityId, _trainModel.StatCalculator.GetBasePower(definition), -1, null));
        }
    }
}
