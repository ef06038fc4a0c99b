namespace Corvane.Common.Localization;

/// <summary>Turns text keys into texts of the player's language.</summary>
public interface ILocalization : IDisposable
{
    bool IsInitialized { get; }

    /// <summary>Reads the texts beside the game's thread. Until then keys stay as they are.</summary>
    Task Initialize();

    IReadOnlyList<string> AvailableLocales { get; }
    string SelectedLocale { get; }

    /// <summary>False when there is no such language.</summary>
    bool SetSelectedLocale(string languageCode);

    void RegisterLanguageChangedEvent(Action call);
    void UnregisterLanguageChangedEvent(Action call);

    string GetCurrentLanguageFilePath();
    string GetFallbackLanguageFilePath();

    /// <summary>None for a language that the shared fonts serve.</summary>
    Font? GetCurrentLanguageDefaultFont();

    /// <summary>The key of the first text that begins so.</summary>
    string? InverseTranslate(string translationValue);

    string Translate(string? translationCode, params object?[] args);

    /// <summary>A text may choose its words by its arguments and name their members: "{0} {0:plural:train|trains}".</summary>
    string SmartTranslate(string? translationCode, params object?[] args);

    /// <summary>Until the language changes.</summary>
    void OverrideKey(string key, string value);
    void OverrideFallbackKey(string key, string value);

    /// <summary>Shows the keys in place of the texts.</summary>
    bool ShowTranslationCodes { get; set; }
}
