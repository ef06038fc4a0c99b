namespace Hollowmere.Models.Hunt;

/// <summary>
/// The treasure hunts of events: the player loads commodities and carries them, move by move, over a map that the server creates.
/// </summary>
[Model("treasure_hunt")]
public sealed class TreasureHuntModel : ModelBase<TreasureHuntsSessionData>, ITreasureHuntModel
{
    readonly Dictionary<int, TreasureHuntData> _data = [];
    readonly Dictionary<string, int> _huntByMapId = [];

    protected override void Init(TreasureHuntsSessionData? initialData)
    {
        foreach (var hunt in initialData?.TreasureHunts ?? []) Store(hunt);
    }

    protected override void PostInit(TreasureHuntsSessionData? initialData)
    {
        Register(SpotCategory.City, new CitySpotHandler(Context, this));
        Register(SpotCategory.Reward, new RewardSpotHandler(Context, this));
    }

    public override TreasureHuntsSessionData Export() =>
        new() { TreasureHunts = [.. _data.Values.OrderBy(hunt => hunt.Id).Select(hunt => hunt.Export())] };

    public void Get(List<TreasureHuntData> results, Predicate<TreasureHuntData>? predicate) =>
        results.AddRange(_data.Values.Where(hunt => predicate?.Invoke(hunt) != false));

    public TreasureHuntData? Get(int id) => _data.GetValueOrDefault(id);

    public TreasureHuntData? GetByMapId(string? mapId) => _huntByMapId.TryGetValue(mapId ?? "", out int id) ? Get(id) : null;

    /// <summary>Adds a new hunt. Does nothing if it exists already or has no definition.</summary>
    public void Create(int treasureHuntId)
    {
        if (treasureHuntId == 0 || _data.ContainsKey(treasureHuntId)) return;
        if (Context.Definitions.Find<TreasureHuntDefinition>(treasureHuntId) is not { } definition) return;
        Store(TreasureHuntFactory.CreateFromDefinition(definition));
        TriggerEventAsync(new TreasureHuntEvents.OnTreasureHuntCreated(treasureHuntId));
    }

    /// <summary>Replaces the hunt, or adds it.</summary>
    public void Update(TreasureHuntSessionData hunt)
    {
        Store(hunt);
        TriggerEventAsync(new TreasureHuntEvents.OnTreasureHuntChanged(hunt.DefinitionId));
    }

    /// <summary>Ends the present run of a hunt.</summary>
    public void Deactivate(int treasureHuntId)
    {
        if (Get(treasureHuntId) is not { } hunt || !hunt.IsActive()) return;
        hunt.Deactivate();
        TriggerEventAsync(new TreasureHuntEvents.OnTreasureHuntDeactivated(treasureHuntId));
    }

    void Store(TreasureHuntSessionData record)
    {
        var hunt = _data[record.DefinitionId] = new TreasureHuntData(record, Context.Definitions);
        if (hunt.HasMap) _huntByMapId[hunt.MapId!] = hunt.Id;
    }

    void Register(string category, HuntSpotHandler handler) =>
        Context.Get<MapModel>().RegisterSpotContent(category, handler.Validate, handler.Resolve);
}
