namespace Corvane.Common.Localization;

/// <summary>The texts of one language, and its font if it has one of its own.</summary>
public sealed class LanguageFile(string path, string locale, DictionaryLoaderBase dictionaryLoader)
{
    Dictionary<string, string>? _dictionary;

    public string Path => path;
    public string Locale => locale;
    public Font? Font { get; private set; }

    Dictionary<string, string> Dictionary =>
        _dictionary ?? throw new InvalidOperationException("The LanguageFile has not been loaded yet. Please call Load() first");

    public void Load()
    {
        LoadDictionary();
        if (Assets.Exists<Font>(path)) Font ??= Assets.Load<Font>(path);
    }

    /// <summary>Loads the texts, on another thread if the loader supports that.</summary>
    public Task LoadAside()
    {
        if (!dictionaryLoader.NeedsEngine) return Task.Run(LoadDictionary);
        LoadDictionary();
        return Task.CompletedTask;
    }

    /// <summary>Leaves the language without any texts.</summary>
    public void LoadEmpty() => _dictionary = [];

    public bool ContainsKey(string key) => Dictionary.ContainsKey(key);
    public string GetValue(string key) => Dictionary[key];
    public IEnumerable<string> GetKeys() => Dictionary.Keys;
    public void Override(string key, string value) => Dictionary[key] = value;

    /// <summary>Returns the key of the first text that begins with the given one, ignoring case.</summary>
    public string? SearchKey(string value) =>
        Dictionary.FirstOrDefault(entry => entry.Value.StartsWith(value, StringComparison.OrdinalIgnoreCase)).Key;

    void LoadDictionary() => _dictionary ??= dictionaryLoader.LoadDictionary(path);
}
