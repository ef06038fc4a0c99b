namespace Hollowmere.Models.Maps;

/// <summary>Tells whether a spot may be resolved now.</summary>
public delegate ValidationResult ValidateSpotContent(SpotData spot);

/// <summary>Resolves a spot: the feature that uses the spot grants what it holds.</summary>
public delegate void ResolveSpotContent(SpotData spot);

/// <summary>The maps that the server creates. Features register handlers for the categories of spots that they use.</summary>
[Model("maps")]
public sealed class MapModel : ModelBase<MapsSessionData>, IMapModel
{
    readonly Dictionary<string, MapData> _maps = [];
    readonly Dictionary<string, ValidateSpotContent> _validators = [];
    readonly Dictionary<string, ResolveSpotContent> _resolvers = [];

    protected override void Init(MapsSessionData? initialData)
    {
        foreach (var map in initialData?.Maps ?? []) Add(map);
    }

    public override MapsSessionData Export() => new()
    {
        Maps = [.. _maps.Values.OrderBy(map => map.Definition.Id, StringComparer.Ordinal).Select(map => map.Export())],
    };

    public MapData? Get(string? mapId) => mapId is null ? null : _maps.GetValueOrDefault(mapId);

    /// <summary>Replaces the map, or adds it.</summary>
    public void Add(MapSessionData map) => _maps[map.Id] = new MapData(map, Context.Definitions);

    public void MarkAsResolved(string mapId, int spotId)
    {
        if (Get(mapId) is not { } map) return;

        map.MarkAsResolved(spotId);
        TriggerEventAsync(new MapEvents.OnSpotResolved(mapId, spotId));
    }

    /// <summary>Registers the handlers for a category of spots. A handler that is null leaves the previous one in place.</summary>
    public void RegisterSpotContent(string category, ValidateSpotContent? validateHandler, ResolveSpotContent? resolveHandler)
    {
        if (validateHandler is not null) _validators[category] = validateHandler;
        if (resolveHandler is not null) _resolvers[category] = resolveHandler;
    }

    public ValidationResult ValidateSpot(SpotData spot) =>
        _validators.TryGetValue(spot.Definition.Category, out var validate) ? validate(spot) : ValidationResult.Pass;

    public void ResolveSpot(SpotData spot) => _resolvers.GetValueOrDefault(spot.Definition.Category)?.Invoke(spot);
}
