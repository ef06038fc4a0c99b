namespace Hollowmere.Models;

/// <summary>Values that travel with a reward within the game, kept as JSON.</summary>
public partial struct Reward
{
    public readonly T? GetMetadata<T>(string key) => TryGetMetadata(key, out T? data) ? data : default;

    public readonly bool TryGetMetadata<T>(string key, out T? data)
    {
        data = default;
        return _metadata is not null && _metadata.TryGetValue(key, out var json) && JsonUtils.TryDeserialize(json, out data);
    }

    /// <summary>Does nothing when the value can't be written as JSON.</summary>
    public void SetMetadata<T>(string key, T data) where T : notnull
    {
        if (!JsonUtils.TrySerialize(data, out var json)) return;
        _metadata ??= [];
        _metadata[key] = json;
    }
}

/// <summary>The keys under which values travel with a reward.</summary>
public static class RewardMetadata
{
    /// <summary>The consumables that increased the event points, as an item.</summary>
    public const string DoubleEventPoints = "event_points_boost";
}
