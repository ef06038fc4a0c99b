namespace Hollowmere.Models.Whistles;

/// <summary>The rewards that the server has hidden in the world.</summary>
[Model("whistles")]
public sealed class WhistleModel : ModelBase<WhistlesSessionData>, IWhistleModel
{
    readonly Dictionary<WhistleId, WhistleData> _data = [];

    protected override void Init(WhistlesSessionData? initialData)
    {
        foreach (var whistle in initialData?.Whistles ?? []) Add(whistle);
    }

    public override WhistlesSessionData Export() => new()
    {
        Whistles =
        [
            .. _data.Values.OrderBy(whistle => whistle.Category).ThenBy(whistle => whistle.Position)
                .Select(whistle => whistle.Export())
        ],
    };

    public void Get(List<WhistleData> result, Predicate<WhistleData>? predicate)
    {
        foreach (var whistle in _data.Values)
            if (predicate?.Invoke(whistle) ?? true) result.Add(whistle);
    }

    public WhistleData? Get(int category, int position)
    {
        var whistle = _data.GetValueOrDefault(new WhistleId(category, position));
        if (whistle is null) Log.Error($"Whistle category={category} position={position} not found", GetType().FullName);
        return whistle;
    }

    /// <summary>Adds a whistle, and replaces the one that was at its place.</summary>
    public void Add(WhistleSessionData data)
    {
        var whistle = new WhistleData(data);
        Log.Debug(
            $"Added whistle id={whistle.Id} category={whistle.Category} position={whistle.Position} collectableFrom={whistle.CollectableFrom}",
            "WhistleBug");
        _data[whistle.Place] = whistle;
        TriggerEventAsync(new WhistleEvents.OnWhistleAdded(whistle));
    }

    public void Remove(WhistleData whistle)
    {
        _data.Remove(whistle.Place);
        TriggerEventAsync(new WhistleEvents.OnWhistleRemoved(whistle.Category, whistle.Position));
    }
}
