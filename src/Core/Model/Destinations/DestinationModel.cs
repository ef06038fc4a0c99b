namespace Hollowmere.Models.Destinations;

[Model("destinations")]
public sealed class DestinationModel : ModelBase<DestinationsSessionData>, IDestinationModel
{
    const string LogTag = "Destination";

    readonly List<DestinationData> _destinations = [];
    readonly Dictionary<int, int> _destinationByLocationId = [];

    protected override void Init(DestinationsSessionData? initialData)
    {
        foreach (var data in initialData?.Destinations ?? []) Add(data);
    }

    public override DestinationsSessionData Export() => new()
    {
        Destinations =
        [
            .. _destinations.Where(destination => destination.IsStored)
                .OrderBy(destination => destination.Definition.Id)
                .Select(destination => destination.Export())
        ]
    };

    public DestinationData? GetLimitTrainDestinationByRegion(int region) =>
        _destinations.Find(destination => destination.RegionId == region && destination.IsTrainLimited());

    public DestinationData? ById(int id) => GetOrCreate(id);

    public void Get(List<DestinationData> destinations, Predicate<DestinationData>? predicate = null)
    {
        foreach (var destination in _destinations)
            if (predicate is null || predicate(destination)) destinations.Add(destination);
    }

    public void Add(DestinationSessionData? data)
    {
        if (data is null) return;
        if (Context.Definitions.Find<DestinationDefinition>(data.DefinitionId) is not { } definition)
        {
            Log.Error($"Destination Id={data.DefinitionId} not found!", LogTag);
            return;
        }
        if (definition.Location is not { } location)
        {
            Log.Error($"Location Id={data.LocationId} not found!", LogTag);
            return;
        }
        _destinations.Add(new DestinationData(data, definition, location) { IsStored = true });
        _destinationByLocationId[definition.LocationId] = definition.Id;
    }

    public DestinationData? GetOrCreate(int destinationId)
    {
        if (Find(destinationId) is { } known) return known;
        if (Context.Definitions.Find<DestinationDefinition>(destinationId) is not { Location: { } location } definition) return null;
        var created = New(definition, location);
        _destinations.Add(created);
        return created;
    }

    public DestinationData? ByLocationId(int id)
    {
        if (!_destinationByLocationId.ContainsKey(id)
            && Context.Definitions.Find<DestinationDefinition>(row => row.LocationId == id) is { } definition)
            _destinationByLocationId[id] = definition.Id;
        return GetOrCreate(_destinationByLocationId.GetValueOrDefault(id));
    }

    /// <summary>The new multiplier replaces the old one.</summary>
    public void ChangeMultiplier(int destinationId, int multiplier)
    {
        if (GetOrCreate(destinationId) is not { } destination) return;
        destination.SetMultiplier(multiplier);
        destination.IsStored = true;
        TriggerEvent(new DestinationEvents.OnDestinationMultiplierChanged(destinationId, multiplier));
    }

    /// <summary>Removes a train from the preferred trains of all destinations.</summary>
    public void RemoveTrain(int trainId)
    {
        foreach (var destination in _destinations) destination.RemovePreferredTrain(trainId);
    }

    DestinationData? Find(int id)
    {
        foreach (var destination in _destinations)
            if (destination.Definition.Id == id) return destination;
        return null;
    }

    static DestinationData New(DestinationDefinition definition, LocationDefinition location) => new(new DestinationSessionData
    {
        DefinitionId = definition.Id,
        LocationId = location.Id,
        Level = 1,
        TrainLimitCount = definition.TrainLimit
    }, definition, location);
}
