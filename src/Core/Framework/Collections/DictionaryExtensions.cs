namespace Utils.Extensions.Collections;

public static class DictionaryExtensions
{
    public static TValue? GetValueOrDefault<TKey, TValue>(this Dictionary<TKey, TValue> map, TKey key) where TKey : notnull =>
        map.TryGetValue(key, out var value) ? value : default;

    public static TValue GetValueOrDefault<TKey, TValue>(this Dictionary<TKey, TValue> map, TKey key, TValue @default)
        where TKey : notnull =>
        map.TryGetValue(key, out var value) ? value : @default;

    public static TValue GetOrAddValue<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey key, TValue @default) =>
        map.TryGetValue(key, out var value) ? value : map[key] = @default;

    /// <summary>Moves a value to another key, over any value there.</summary>
    public static bool ChangeKey<TKey, TValue>(this IDictionary<TKey, TValue> map, TKey oldKey, TKey newKey)
    {
        if (!map.TryGetValue(oldKey, out var value)) return false;
        map.Remove(oldKey);
        map[newKey] = value;
        return true;
    }
}
