namespace Corvane.Common.Localization;

/// <summary>Turns text keys into texts of the player's language.</summary>
public interface ILocalization : IDisposable
{
    bool IsInitialized { get; }

    /// <summary>Reads the texts beside the game's thread. Until then keys stay as they are.</summary>
    Task Initialize();

    /// <summary>The same at once, for whoever must say something before the start has come so far.</summary>
    void Load();

    IReadOnlyList<string> AvailableLocales { get; }
    string SelectedLocale { get; }

    /// <summary>False when there is no such language.</summary>
    bool SetSelectedLocale(string languageCode);

    void RegisterLanguageChangedEvent(Action call);
    void UnregisterLanguageChangedEvent(Action call);

    /// <summary>A text may name its arguments by number and choose its words by them: "{0} {0:plural:train|trains}".</summary>
    string Translate(string? translationCode, params object?[] args);

    /// <summary>Shows the keys in place of the texts.</summary>
    bool ShowTranslationCodes { get; set; }
}
