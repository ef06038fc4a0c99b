namespace Corvane.Common.Localization;

/// <summary>Turns text keys into texts of the player's language.</summary>
public interface ILocalization : IDisposable
{
    bool IsInitialized { get; }

    /// <summary>Loads the texts on another thread. Until that is done, keys are not translated.</summary>
    Task Initialize();

    IReadOnlyList<string> AvailableLocales { get; }
    string SelectedLocale { get; }

    /// <summary>Changes the language. Returns false if the game does not have it.</summary>
    bool SetSelectedLocale(string languageCode);

    void RegisterLanguageChangedEvent(Action call);
    void UnregisterLanguageChangedEvent(Action call);

    string GetCurrentLanguageFilePath();
    string GetFallbackLanguageFilePath();

    /// <summary>Returns the language's own font; null if the shared fonts support it.</summary>
    Font? GetCurrentLanguageDefaultFont();

    /// <summary>Returns the key of the first text that begins with the given one.</summary>
    string? InverseTranslate(string translationValue);

    string Translate(string? translationCode, params object?[] args);

    /// <summary>Translates a text that may contain plural forms and members of its arguments: "{0} {0:plural:train|trains}".</summary>
    string SmartTranslate(string? translationCode, params object?[] args);

    /// <summary>Replaces a text until the language changes.</summary>
    void OverrideKey(string key, string value);
    void OverrideFallbackKey(string key, string value);

    /// <summary>Whether the keys are shown instead of the texts.</summary>
    bool ShowTranslationCodes { get; set; }
}
