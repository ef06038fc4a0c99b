namespace Engine;

/// <summary>Small things that the game remembers on this machine: numbers and texts by name.</summary>
public static class Preferences
{
    static PreferencesFile Store => Host.Current.Get<PreferencesFile>();

    public static int Get(string key, int otherwise) =>
        Store.Find(key) is { } value && value.TryGetValue(out double number) ? (int)number : otherwise;
    public static float Get(string key, float otherwise) =>
        Store.Find(key) is { } value && value.TryGetValue(out double number) ? (float)number : otherwise;
    public static string Get(string key, string otherwise = "") =>
        Store.Find(key) is { } value && value.TryGetValue(out string? text) ? text : otherwise;

    public static void Set(string key, int value) => Store.Set(key, (double)value);
    public static void Set(string key, float value) => Store.Set(key, (double)value);
    public static void Set(string key, string value) => Store.Set(key, value);

    public static bool Has(string key) => Store.Find(key) != null;
    public static void Delete(string key) => Store.Delete(key);
    public static void Clear() => Store.Clear();

    /// <summary>Writes all changes now. Otherwise, they are written a second after they were made.</summary>
    public static void Save() => Store.Save();
}
